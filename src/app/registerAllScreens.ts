import '../screens/auth';

// Importing an area hands its screens to the navigators.
