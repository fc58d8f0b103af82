// How every test program checks memory.

// Libraries that keep memory until the process ends.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libEGL\n"
           "leak:libGLX\n"
           "leak:swrast_dri\n"
           "leak:libgallium\n"
           "leak:libLLVM\n"
           "leak:libdbus\n"
           "leak:libfontconfig\n";
}
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }

// Less is kept of memory that was given back: that took a seventh of the time. Nor is it guessed where libraries that
// were loaded late keep what each thread has for itself: at times that is wrong, and the leak checker crashes there.
extern "C" const char* __asan_default_options() {
    return "malloc_context_size=8:quarantine_size_mb=64:intercept_tls_get_addr=0";
}
