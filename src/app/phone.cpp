// Only the phone's library has this. An app may end its process while the game draws, so what is static must
// stay until then: compilers ask here for the destructor of each such object.
extern "C" int __cxa_atexit(void (*)(void*), void*, void*) {
    return 0;
}
