#pragma once

#include <string>
#include <vector>

#include "Canvas.h"

// One shape of a picture that is drawn by hand. Its numbers count from the picture's middle, y up.
struct Shape {
    enum class Kind { oval, limb, poly, blob, glow, ring };

    // Throws a message for whoever wrote it.
    static Shape make(const std::string& kind, std::vector<float> numbers);

    Kind kind = Kind::oval;
    std::vector<float> numbers;
    Colour top;
    Colour bottom;
    bool hasEdge = true;
};

// From back to front.
void drawShapes(Canvas& canvas, const std::vector<Shape>& shapes);
