#pragma once

#include <optional>
#include <string>

#include "Canvas.h"

// The colours of a sign's main parts, and the edge of all of them.
struct SignStyle {
    Colour top;
    Colour bottom;
    std::optional<Colour> border;
    std::optional<float> line;
};

bool isSign(const std::string& name);
// Over the whole canvas.
void drawSign(Canvas& canvas, const std::string& name, const SignStyle& style);
