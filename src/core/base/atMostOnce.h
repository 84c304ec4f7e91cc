#pragma once

#include <functional>
#include <memory>
#include <utility>

namespace Orvanta {

// For what several may set off, all of whom share it.
inline std::function<void()> atMostOnce(std::function<void()> act) {
    return [act = std::move(act), isDone = std::make_shared<bool>()] {
        if (!std::exchange(*isDone, true)) act();
    };
}

}  // namespace Orvanta
