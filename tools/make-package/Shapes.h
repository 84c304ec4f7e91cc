#pragma once

#include <functional>
#include <vector>

#include "Canvas.h"

struct Point {
    float x, y;
};

// The nearest point of a segment: how far it is, and how far along.
struct Nearest {
    float distance;
    float share;
};
Nearest toSegment(Point point, Point from, Point to);

// A shape: how far a point is from its edge, negative inside.
using Distance = std::function<float(float x, float y)>;
using Paint = std::function<Colour(float x, float y)>;

Distance box(float left, float top, float right, float bottom, float radius = 0);
Distance disc(float centreX, float centreY, float radiusX, float radiusY);
Distance polygon(std::vector<Point> corners);
// A line through the points, with round ends.
Distance stroke(std::vector<Point> points, float width);

Distance inset(Distance shape, float by);
// What lies between the shape's edge and a line further in.
Distance rim(Distance shape, float width);
Distance joined(Distance one, Distance other);
Distance without(Distance shape, Distance hole);

Paint flat(const Colour& colour);
Paint downward(const Colour& top, const Colour& bottom, float height);
