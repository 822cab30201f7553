import { cleanup, configure } from '@testing-library/react';
import { afterEach } from 'vitest';
import { PATIENCE } from '../../../scripts/testing/patience';

configure({ asyncUtilTimeout: PATIENCE });
afterEach(cleanup);
