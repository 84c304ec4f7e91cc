/*
 * Builds shapes as functions that answer a signed distance, so that shapes combine by plain
 * arithmetic: the smaller of two distances joins them, the larger cuts, and an added constant
 * moves the edge. Each builder keeps its own copy of its arguments inside the function it returns,
 * so shapes nest freely and outlive what they were built from. Paints work the same way and answer
 * a colour.
 */
#include "Shapes.h"

#include <cmath>

Nearest toSegment(Point point, Point from, Point to) {
    const float edgeX = to.x - from.x, edgeY = to.y - from.y, x = point.x - from.x, y = point.y - from.y;
    const float square = edgeX * edgeX + edgeY * edgeY;
    // A segment of no length would divide by zero; its share is 0, which measures to its start.
    const float share = square > 0 ? std::clamp((x * edgeX + y * edgeY) / square, 0.0f, 1.0f) : 0;
    return {std::hypot(x - edgeX * share, y - edgeY * share), share};
}

Distance box(float left, float top, float right, float bottom, float radius) {
    const float halfWidth = (right - left) / 2, halfHeight = (bottom - top) / 2;
    // The corner can't outgrow half the shorter side: a 10 by 4 box asked for radius 5 gets 2.
    const float corner = std::min({radius, halfWidth, halfHeight});
    return [=](float x, float y) {
        const float dx = std::fabs(x - left - halfWidth) - halfWidth + corner;
        const float dy = std::fabs(y - top - halfHeight) - halfHeight + corner;
        return std::hypot(std::max(dx, 0.0f), std::max(dy, 0.0f)) + std::min(std::max(dx, dy), 0.0f) - corner;
    };
}

Distance disc(float centreX, float centreY, float radiusX, float radiusY) {
    const float smaller = std::min(radiusX, radiusY);
    return [=](float x, float y) {
        // Exact for a circle, an estimate for an ellipse: with radii 10 and 5, a point at x = 20
        // from the centre gives 5, though the edge is 10 away.
        return (std::hypot((x - centreX) / radiusX, (y - centreY) / radiusY) - 1) * smaller;
    };
}

Distance polygon(std::vector<Point> corners) {
    return [corners = std::move(corners)](float x, float y) {
        float nearest = 1e9f;
        bool inside = false;
        // Starting with the last corner as the one before closes the outline.
        for (std::size_t i = 0, before = corners.size() - 1; i < corners.size(); before = i++) {
            const Point &a = corners[before], &b = corners[i];
            nearest = std::min(nearest, toSegment({x, y}, a, b).distance);
            // Each edge crossed by a ray to the right flips the side. The first test also keeps
            // level edges from dividing by zero.
            if ((a.y > y) != (b.y > y) && x < a.x + (b.x - a.x) * (y - a.y) / (b.y - a.y)) inside = !inside;
        }
        return inside ? -nearest : nearest;
    };
}

Distance stroke(std::vector<Point> points, float width) {
    return [points = std::move(points), width](float x, float y) {
        float nearest = 1e9f;
        for (std::size_t i = 1; i < points.size(); ++i)
            nearest = std::min(nearest, toSegment({x, y}, points[i - 1], points[i]).distance);
        return nearest - width / 2;
    };
}

Distance inset(Distance shape, float by) {
    return [shape = std::move(shape), by](float x, float y) { return shape(x, y) + by; };
}

Distance rim(Distance shape, float width) {
    return [shape = std::move(shape), width](float x, float y) {
        const float distance = shape(x, y);
        // With width 3, a point 1 inside gives -1 and belongs to the rim; one 5 inside gives 2 and
        // doesn't.
        return std::max(distance, -distance - width);
    };
}

Distance joined(Distance one, Distance other) {
    return [one = std::move(one), other = std::move(other)](float x, float y) {
        return std::min(one(x, y), other(x, y));
    };
}

Distance without(Distance shape, Distance hole) {
    return [shape = std::move(shape), hole = std::move(hole)](float x, float y) {
        return std::max(shape(x, y), -hole(x, y));
    };
}

Paint flat(const Colour& colour) {
    return [=](float, float) { return colour; };
}

Paint downward(const Colour& top, const Colour& bottom, float height) {
    return [=](float, float y) { return top.mixed(bottom, std::clamp(y / height, 0.0f, 1.0f)); };
}
