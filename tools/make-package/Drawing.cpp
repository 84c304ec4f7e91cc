#include "Drawing.h"

#include <cmath>
#include <map>
#include <stdexcept>

#include "Shapes.h"

namespace {

constexpr float kEdge = 1.7f;

struct Syntax {
    Shape::Kind kind;
    // The numbers of one point, and the fewest points.
    std::size_t step;
    std::size_t points;
};

const std::map<std::string, Syntax> kSyntax{
    {"oval", {Shape::Kind::oval, 4, 1}}, {"glow", {Shape::Kind::glow, 4, 1}},
    {"ring", {Shape::Kind::ring, 5, 1}}, {"limb", {Shape::Kind::limb, 3, 2}},
    {"poly", {Shape::Kind::poly, 2, 3}}, {"blob", {Shape::Kind::blob, 2, 3}},
};

std::vector<Point> cornersOf(const std::vector<float>& numbers) {
    std::vector<Point> corners;
    for (std::size_t i = 0; i < numbers.size(); i += 2) corners.push_back({numbers[i], numbers[i + 1]});
    return corners;
}

// Cuts every corner a few times; one that is given twice stays pointed.
std::vector<Point> rounded(std::vector<Point> corners) {
    for (int round = 0; round < 3; ++round) {
        std::vector<Point> cut;
        for (std::size_t i = 0; i < corners.size(); ++i) {
            const Point &a = corners[i], &b = corners[(i + 1) % corners.size()];
            for (const float share : {0.25f, 0.75f})
                cut.push_back({a.x + (b.x - a.x) * share, a.y + (b.y - a.y) * share});
        }
        corners = std::move(cut);
    }
    return corners;
}

// A line through joints, each of its own thickness.
Distance limb(std::vector<float> joints) {
    return [joints = std::move(joints)](float x, float y) {
        float nearest = 1e9f;
        for (std::size_t i = 0; i + 3 < joints.size(); i += 3) {
            const auto [distance, share] =
                toSegment({x, y}, {joints[i], joints[i + 1]}, {joints[i + 3], joints[i + 4]});
            nearest = std::min(nearest, distance - std::lerp(joints[i + 2], joints[i + 5], share));
        }
        return nearest;
    };
}

Distance outlineOf(const Shape& shape) {
    const std::vector<float>& n = shape.numbers;
    switch (shape.kind) {
        case Shape::Kind::limb:
            return limb(n);
        case Shape::Kind::poly:
            return polygon(cornersOf(n));
        case Shape::Kind::blob:
            return polygon(rounded(cornersOf(n)));
        case Shape::Kind::ring:
            return rim(disc(n[0], n[1], n[2], n[3]), n[4]);
        default:
            return disc(n[0], n[1], n[2], n[3]);
    }
}

void drawShape(Canvas& canvas, const Shape& shape) {
    const float middleX = float(canvas.width()) / 2, middleY = float(canvas.height()) / 2;
    const Distance outline = outlineOf(shape);
    const Distance placed = [&](float x, float y) { return outline(x - middleX, middleY - y); };
    if (shape.kind == Shape::Kind::glow) {
        const float radius = std::min(shape.numbers[2], shape.numbers[3]);
        return canvas.fill(placed, [&](float x, float y) {
            const float light = std::max(0.0f, -placed(x, y) / radius);
            return shape.bottom.mixed(shape.top, light).faded(std::min(1.0f, light * 1.5f));
        });
    }
    if (shape.hasEdge)
        canvas.fill(inset(placed, -kEdge), [&](float, float) { return shape.bottom.darker(0.65f); });
    canvas.fill(placed, [&](float, float y) { return shape.top.mixed(shape.bottom, y / (middleY * 2)); });
}

}  // namespace

Shape Shape::make(const std::string& kind, std::vector<float> numbers) {
    const auto syntax = kSyntax.find(kind);
    if (syntax == kSyntax.end()) throw std::runtime_error("unknown shape " + kind);
    const auto [known, step, points] = syntax->second;
    if (numbers.size() % step != 0 || numbers.size() < step * points)
        throw std::runtime_error("wrong count of numbers for " + kind);
    return {known, std::move(numbers), {}, {}};
}

void drawShapes(Canvas& canvas, const std::vector<Shape>& shapes) {
    for (const Shape& shape : shapes) drawShape(canvas, shape);
}
