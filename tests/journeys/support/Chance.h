#pragma once

#include "journeys/support/Journey.h"

// What a journey leaves to chance. `chance.seed(7)` takes another course, and always the same one.
namespace Orvanta {

inline int draw(std::size_t count) {
    return static_cast<int>(journey().chance() % count);
}

inline bool happens(double probability) {
    return std::bernoulli_distribution(probability)(journey().chance);
}

template <class List>
auto anyOf(const List& list) {
    return list[draw(list.size())];
}

}  // namespace Orvanta
