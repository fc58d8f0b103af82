// Default options of the memory checks (AddressSanitizer and LeakSanitizer) in the test programs and the driver.

// LeakSanitizer ignores these libraries, which keep memory until the process ends.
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

// Short stack traces of allocations and a small quarantine for freed memory save a seventh of the time. With
// intercept_tls_get_addr the leak checker guesses where libraries loaded late keep their thread-local storage, and
// crashes at times when it guesses wrong.
extern "C" const char* __asan_default_options() {
    return "malloc_context_size=8:quarantine_size_mb=64:intercept_tls_get_addr=0";
}
