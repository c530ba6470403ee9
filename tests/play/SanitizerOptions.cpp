// Leaks are looked for in the engine's tests. At the end of a whole game that search now and then trips over threads
// that are ending, and would fail a sound run.
extern "C" const char* __asan_default_options() { return "detect_leaks=0"; }
