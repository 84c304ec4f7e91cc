#pragma once

#include <array>
#include <optional>

namespace Orvanta {

// One colour for each twenty of a grade from 0 to 100; none outside.
inline std::optional<Color3B> getGradeColor(int grade) {
    const std::array<Color3B, 5> colors{
        {{255, 255, 255}, {30, 255, 0}, {0, 255, 255}, {230, 0, 255}, {255, 180, 0}}};
    if (grade < 0 || grade > 100) return std::nullopt;
    return colors[std::min(grade / 20, 4)];
}

}  // namespace Orvanta
