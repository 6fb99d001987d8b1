#ifdef __SANITIZE_ADDRESS__

// The software renderer and the font library keep tables until the process ends. They are no leaks of ours.
extern "C" const char* __lsan_default_suppressions() { return "leak:libLLVM\nleak:_dri.so\nleak:libEGL\nleak:libfontconfig\n"; }

// The leak check can tell a library by its name only while that is still loaded.
extern "C" int dlclose(void*) { return 0; }

#endif
