// Linked into every program of the sanitized build.

extern "C" {

// Libraries stay loaded to the end: once a graphics driver is gone, what its globals hold looks leaked.
int dlclose(void*) { return 0; }

const char* __asan_default_options() {
    return "external_symbolizer_path=/usr/lib/llvm-19/bin/llvm-symbolizer";
}
}
