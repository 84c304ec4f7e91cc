#pragma once

#include <string>

class Canvas;
struct Picture;

// The looks of maps: bands whose ends fit together, and things that stand on them. The picture's name decides
// their chance shapes.
bool isLandscape(const std::string& look);
void drawLandscape(Canvas& canvas, const Picture& picture);
