/*
 * Small value types for points, sizes and rectangles. Their == compares exactly, while near()
 * allows a tolerance. A rectangle may have a negative size: the min and max getters sort its
 * edges, and the tests and the union are built on these getters, so they need no sorting of their
 * own.
 */
#pragma once

#include <algorithm>
#include <cmath>

namespace engine {

// A point or direction, in design points.
struct Vec2 {
    float x = 0;
    float y = 0;

    Vec2() = default;
    constexpr Vec2(float x, float y) : x(x), y(y) {}

    Vec2 operator+(const Vec2& o) const { return {x + o.x, y + o.y}; }
    Vec2 operator-(const Vec2& o) const { return {x - o.x, y - o.y}; }
    Vec2 operator-() const { return {-x, -y}; }
    Vec2 operator*(float factor) const { return {x * factor, y * factor}; }
    // A divisor of 0 gives infinities or NaN, so callers check first, as normalized() does.
    Vec2 operator/(float divisor) const { return {x / divisor, y / divisor}; }
    Vec2& operator+=(const Vec2& o) { return *this = *this + o; }
    Vec2& operator-=(const Vec2& o) { return *this = *this - o; }
    Vec2& operator*=(float factor) { return *this = *this * factor; }
    bool operator==(const Vec2& o) const = default;

    float dot(const Vec2& o) const { return x * o.x + y * o.y; }
    float length() const { return std::sqrt(dot(*this)); }
    float distance(const Vec2& o) const { return (*this - o).length(); }
    // Radians, counter-clockwise from the x axis.
    float angle() const { return std::atan2(y, x); }
    // A zero vector has no direction and stays zero instead of turning into NaN. (3, 4) gives
    // (0.6, 0.8).
    Vec2 normalized() const {
        const float l = length();
        return l > 0 ? *this / l : Vec2();
    }
    // Each axis is measured by itself, so the area is a square: with a tolerance of 1, (1, 1) is
    // near (0, 0) although it is 1.41 away.
    bool near(const Vec2& o, float tolerance) const {
        return std::fabs(x - o.x) <= tolerance && std::fabs(y - o.y) <= tolerance;
    }
};

struct Size {
    float width = 0;
    float height = 0;

    Size() = default;
    constexpr Size(float width, float height) : width(width), height(height) {}
    bool operator==(const Size& o) const = default;
    Size operator*(float factor) const { return {width * factor, height * factor}; }
};

// A rectangle from its lower left corner. Negative sizes are normalised by every question.
struct Rect {
    Vec2 origin;
    Size size;

    Rect() = default;
    Rect(Vec2 origin, Size size) : origin(origin), size(size) {}
    Rect(float x, float y, float width, float height) : origin(x, y), size(width, height) {}
    // Compares the stored fields, so a rectangle with a negative size differs from its normalised
    // twin.
    bool operator==(const Rect& o) const = default;

    // With x = 10 and a width of -4, the left edge is 6 and the right one 10.
    float getMinX() const { return std::min(origin.x, origin.x + size.width); }
    float getMaxX() const { return std::max(origin.x, origin.x + size.width); }
    // Needs no sorting, because half a negative width leads to the same middle: 10 - 2 = 8.
    float getMidX() const { return origin.x + size.width / 2; }
    float getMinY() const { return std::min(origin.y, origin.y + size.height); }
    float getMaxY() const { return std::max(origin.y, origin.y + size.height); }
    float getMidY() const { return origin.y + size.height / 2; }

    // The edges belong to the rectangle.
    bool containsPoint(const Vec2& p) const {
        return p.x >= getMinX() && p.x <= getMaxX() && p.y >= getMinY() && p.y <= getMaxY();
    }
    // Rectangles that only touch at an edge or a corner intersect too.
    bool intersectsRect(const Rect& o) const {
        return getMinX() <= o.getMaxX() && o.getMinX() <= getMaxX() && getMinY() <= o.getMaxY() &&
               o.getMinY() <= getMaxY();
    }
    // A rectangle without area still counts as a point: (5, 5, 1, 1) united with the default one
    // gives (0, 0, 6, 6). The result never has a negative size.
    Rect unionWithRect(const Rect& o) const {
        const float x = std::min(getMinX(), o.getMinX()), y = std::min(getMinY(), o.getMinY());
        return {x, y, std::max(getMaxX(), o.getMaxX()) - x, std::max(getMaxY(), o.getMaxY()) - y};
    }
};

}  // namespace engine
