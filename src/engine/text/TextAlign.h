#pragma once

namespace engine {

enum class TextAlign { start = 0, center = 1, end = 2 };  // left or top, centre, right or bottom

}  // namespace engine
