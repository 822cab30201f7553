// Stands for libraries that others use where they are installed. The browser's app does without them.
throw new Error('Not part of the app in the browser');
