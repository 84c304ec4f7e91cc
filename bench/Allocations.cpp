/*
 * Replaces the program's plain global new and delete with malloc and free and counts the calls of
 * new, so that a benchmark can subtract two counts.
 */
#include "Allocations.h"

#include <atomic>
#include <cstdlib>
#include <new>

namespace {

std::atomic<std::size_t> s_count = 0;

}  // namespace

std::size_t allocationCount() {
    return s_count;
}

void* operator new(std::size_t size) {
    ++s_count;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}

void operator delete(void* memory) noexcept {
    std::free(memory);
}
void operator delete(void* memory, std::size_t) noexcept {
    std::free(memory);
}
