#pragma once

#include <cstddef>

// Heap allocations of this program so far.
std::size_t allocationCount();
