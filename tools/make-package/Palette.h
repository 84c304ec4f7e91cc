#pragma once

#include <string>

#include "Canvas.h"

// A colour's name, "#rrggbb" or "#rrggbbaa". Throws a message for anything else.
Colour readColour(const std::string& text);
