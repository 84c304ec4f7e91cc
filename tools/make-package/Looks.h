#pragma once

#include <string>

class Canvas;
struct Picture;

// The ways a picture can look, by the names that the picture list uses.
bool isLook(const std::string& name);
void drawLook(Canvas& canvas, const Picture& picture);
