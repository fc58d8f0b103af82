// What the checks for leaks pass over in every test program: libraries that keep memory until the process ends.
extern "C" const char* __lsan_default_suppressions() {
    return "leak:libEGL\n"
           "leak:libGLX\n"
           "leak:swrast_dri\n"
           "leak:libgallium\n"
           "leak:libLLVM\n"
           "leak:libdbus\n";
}
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }
