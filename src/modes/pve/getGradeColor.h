#pragma once

#include <optional>

#include "core/labels/getRarityColor.h"

namespace Orvanta {

// One colour for each twenty of a grade from 0 to 100; none outside.
inline std::optional<Color3B> getGradeColor(int grade) {
    if (grade < 0 || grade > 100) return std::nullopt;
    return getRarityColor(grade);
}

}  // namespace Orvanta
