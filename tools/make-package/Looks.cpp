#include "Looks.h"

#include <cmath>
#include <functional>
#include <map>
#include <vector>

#include "Picture.h"

namespace {

struct Point {
    float x, y;
};
using Distance = std::function<float(float x, float y)>;
using Paint = std::function<Colour(float x, float y)>;

Distance box(float left, float top, float right, float bottom, float radius = 0) {
    const float halfWidth = (right - left) / 2, halfHeight = (bottom - top) / 2;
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
        return (std::hypot((x - centreX) / radiusX, (y - centreY) / radiusY) - 1) * smaller;
    };
}

// Corners in a square from (-1, -1), the upper left, to (1, 1).
Distance polygon(const Picture& picture, std::vector<Point> corners) {
    for (Point& corner : corners)
        corner = {(corner.x + 1) * float(picture.width) / 2, (corner.y + 1) * float(picture.height) / 2};
    return [corners = std::move(corners)](float x, float y) {
        float nearest = 1e9f;
        bool inside = false;
        for (std::size_t i = 0, before = corners.size() - 1; i < corners.size(); before = i++) {
            const Point &a = corners[before], &b = corners[i];
            const float edgeX = b.x - a.x, edgeY = b.y - a.y;
            const float along = ((x - a.x) * edgeX + (y - a.y) * edgeY) / (edgeX * edgeX + edgeY * edgeY);
            const float share = std::clamp(along, 0.0f, 1.0f);
            nearest = std::min(nearest, std::hypot(x - a.x - edgeX * share, y - a.y - edgeY * share));
            if ((a.y > y) != (b.y > y) && x < a.x + edgeX * (y - a.y) / edgeY) inside = !inside;
        }
        return inside ? -nearest : nearest;
    };
}

Distance inset(Distance shape, float by) {
    return [shape = std::move(shape), by](float x, float y) { return shape(x, y) + by; };
}

// What lies between the shape's edge and a line further in.
Distance rim(Distance shape, float width) {
    return [shape = std::move(shape), width](float x, float y) {
        const float distance = shape(x, y);
        return std::max(distance, -distance - width);
    };
}

Paint flat(const Colour& colour) {
    return [=](float, float) { return colour; };
}

Paint downward(const Colour& top, const Colour& bottom, float height) {
    return [=](float, float y) { return top.mixed(bottom, std::clamp(y / height, 0.0f, 1.0f)); };
}

Paint face(const Picture& picture) {
    return downward(picture.top, picture.bottom, float(picture.height));
}

Colour borderOf(const Picture& picture) {
    return picture.border.value_or(picture.bottom.darker(0.55f));
}

float smallerSide(const Picture& picture) {
    return float(std::min(picture.width, picture.height));
}

// A body with a dark edge, light from above and, for what can be pressed, a gloss on its upper half.
void drawBody(Canvas& canvas, const Picture& picture, const Distance& shape, float line,
              bool glossy = false) {
    const float height = float(picture.height);
    canvas.fill(shape, flat(borderOf(picture)));
    canvas.fill(inset(shape, line), face(picture));
    canvas.fill(rim(inset(shape, line), 1.5f), downward({1, 1, 1, 0.5f}, {1, 1, 1, 0.05f}, height));
    if (!glossy) return;
    const auto upperHalf = [&](float x, float y) {
        return std::max(shape(x, y) + line + 2, y - height * 0.47f);
    };
    canvas.fill(upperHalf, downward({1, 1, 1, 0.30f}, {1, 1, 1, 0.10f}, height * 0.47f));
}

Distance wholeBox(const Picture& picture, float radius) {
    return box(0, 0, float(picture.width), float(picture.height), picture.radius.value_or(radius));
}

void drawFill(Canvas& canvas, const Picture& picture) {
    canvas.fill(wholeBox(picture, 0), face(picture));
    if (picture.line) canvas.fill(rim(wholeBox(picture, 0), *picture.line), flat(borderOf(picture)));
}

void drawPanel(Canvas& canvas, const Picture& picture) {
    const Distance shape = wholeBox(picture, std::min(14.0f, smallerSide(picture) / 5));
    const float line = picture.line.value_or(std::min(3.0f, smallerSide(picture) / 12));
    drawBody(canvas, picture, shape, line);
    if (smallerSide(picture) > 80)
        canvas.fill(rim(inset(shape, line + 5), 1), flat(borderOf(picture).lighter(0.4f).faded(0.6f)));
}

void drawButton(Canvas& canvas, const Picture& picture) {
    drawBody(canvas, picture, wholeBox(picture, smallerSide(picture) * 0.28f), picture.line.value_or(2.5f),
             true);
}

void drawBar(Canvas& canvas, const Picture& picture) {
    const float line = picture.line.value_or(std::min(2.0f, smallerSide(picture) / 6));
    drawBody(canvas, picture, wholeBox(picture, float(picture.height) / 2), line, true);
}

void drawIcon(Canvas& canvas, const Picture& picture) {
    drawBody(canvas, picture, wholeBox(picture, smallerSide(picture) * 0.16f),
             picture.line.value_or(std::max(2.0f, smallerSide(picture) / 28)), true);
}

void drawFrame(Canvas& canvas, const Picture& picture) {
    const Distance shape = wholeBox(picture, smallerSide(picture) * 0.12f);
    const float line = picture.line.value_or(std::max(3.0f, smallerSide(picture) / 16));
    canvas.fill(rim(shape, line), flat(borderOf(picture)));
    canvas.fill(rim(inset(shape, line * 0.25f), line * 0.5f), face(picture));
}

void drawDisc(Canvas& canvas, const Picture& picture) {
    const float x = float(picture.width) / 2, y = float(picture.height) / 2;
    drawBody(canvas, picture, disc(x, y, x, y), picture.line.value_or(2), true);
}

void drawGlow(Canvas& canvas, const Picture& picture) {
    const float x = float(picture.width) / 2, y = float(picture.height) / 2;
    canvas.fill(disc(x, y, x, y), [&](float px, float py) {
        const float light = std::max(0.0f, 1 - std::hypot((px - x) / x, (py - y) / y));
        return picture.bottom.mixed(picture.top, light).faded(light * light);
    });
}

void drawHead(Canvas& canvas, const Picture& picture, float x, float y, float radius) {
    const Colour skin{0.95f, 0.79f, 0.63f}, hair = picture.bottom.darker(0.6f);
    canvas.fill(disc(x, y - radius * 0.2f, radius * 1.22f, radius * 1.3f), flat(hair));
    canvas.fill(disc(x, y, radius, radius * 1.05f), flat(skin));
    canvas.fill(disc(x, y - radius * 0.82f, radius * 0.95f, radius * 0.45f), flat(hair));
    for (const float side : {-1.0f, 1.0f})
        canvas.fill(disc(x + side * radius * 0.4f, y + radius * 0.05f, radius * 0.12f, radius * 0.18f),
                    flat({0.1f, 0.1f, 0.15f}));
}

// The colour is the hair's.
void drawFace(Canvas& canvas, const Picture& picture) {
    const float radius = std::min(float(picture.width) / 2.5f, float(picture.height) / 2.65f);
    drawHead(canvas, picture, float(picture.width) / 2, float(picture.height) - radius * 1.1f, radius);
}

// Head and shoulders: stands for a portrait. The colour is the dress.
void drawPerson(Canvas& canvas, const Picture& picture) {
    const float w = float(picture.width), h = float(picture.height), head = std::min(w, h) * 0.24f;
    const float line = std::max(1.5f, head / 14), y = h * 0.40f;
    const Distance shoulders =
        box(w / 2 - head * 1.7f, y + head * 1.05f, w / 2 + head * 1.7f, h * 1.3f, head * 1.1f);
    canvas.fill(shoulders, flat(borderOf(picture)));
    canvas.fill(inset(shoulders, line), face(picture));
    drawHead(canvas, picture, w / 2, y + head * 0.1f, head);
}

float hillHeight(const Picture& picture, int row, float x) {
    const auto seed = float(std::hash<std::string>{}(picture.name) % 997) + float(row) * 31;
    const float h = float(picture.height), way = x / h;
    return h * (0.52f + 0.15f * float(row) + 0.07f * std::sin(way * 2.3f + seed) +
                0.035f * std::sin(way * 5.9f + seed * 2));
}

// Three rows of hills, the nearest darkest.
void drawHills(Canvas& canvas, const Picture& picture) {
    for (int row = 0; row < 3; ++row)
        canvas.fill([&](float x, float y) { return hillHeight(picture, row, x) - y; },
                    downward(picture.bottom.lighter(0.45f - 0.2f * float(row)),
                             picture.bottom.darker(0.15f * float(row)), float(picture.height)));
}

void drawScene(Canvas& canvas, const Picture& picture) {
    canvas.fill(wholeBox(picture, 0),
                downward(picture.top, picture.top.lighter(0.6f), float(picture.height) * 0.7f));
    drawHills(canvas, picture);
}

// A strip to walk on, with a light upper edge.
void drawGround(Canvas& canvas, const Picture& picture) {
    canvas.fill(wholeBox(picture, 0), face(picture));
    const float edge = std::min(float(picture.height) / 6, 14.0f);
    canvas.fill(
        [&](float x, float y) { return y - edge * (1 + 0.3f * std::sin(x / 9) + 0.2f * std::sin(x / 4)); },
        flat(picture.top.lighter(0.3f)));
}

void drawNothing(Canvas&, const Picture&) {}

std::vector<Point> starCorners() {
    std::vector<Point> corners;
    for (int i = 0; i < 10; ++i) {
        const float angle = float(i) * 0.62831853f, reach = i % 2 ? 0.45f : 1.0f;
        corners.push_back({reach * std::sin(angle), 0.05f - reach * std::cos(angle)});
    }
    return corners;
}

std::vector<Point> heartCorners() {
    std::vector<Point> corners;
    for (int i = 0; i < 40; ++i) {
        const float t = float(i) * 0.15707963f, sine = std::sin(t);
        corners.push_back(
            {sine * sine * sine,
             -(13 * std::cos(t) - 5 * std::cos(2 * t) - 2 * std::cos(3 * t) - std::cos(4 * t) + 2.5f) / 15});
    }
    return corners;
}

const std::map<std::string, std::vector<Point>> kPolygons{
    {"star", starCorners()},
    {"heart", heartCorners()},
    {"diamond", {{0, -1}, {1, 0}, {0, 1}, {-1, 0}}},
    {"gem", {{-0.55f, -0.8f}, {0.55f, -0.8f}, {1, -0.25f}, {0, 0.95f}, {-1, -0.25f}}},
    {"shield", {{-0.9f, -0.9f}, {0, -0.7f}, {0.9f, -0.9f}, {0.85f, 0.2f}, {0, 1}, {-0.85f, 0.2f}}},
    {"plus",
     {{-0.3f, -1},
      {0.3f, -1},
      {0.3f, -0.3f},
      {1, -0.3f},
      {1, 0.3f},
      {0.3f, 0.3f},
      {0.3f, 1},
      {-0.3f, 1},
      {-0.3f, 0.3f},
      {-1, 0.3f},
      {-1, -0.3f},
      {-0.3f, -0.3f}}},
    {"cross",
     {{-0.7f, -1},
      {0, -0.35f},
      {0.7f, -1},
      {1, -0.7f},
      {0.35f, 0},
      {1, 0.7f},
      {0.7f, 1},
      {0, 0.35f},
      {-0.7f, 1},
      {-1, 0.7f},
      {-0.35f, 0},
      {-1, -0.7f}}},
    {"tick", {{-1, 0.1f}, {-0.65f, -0.25f}, {-0.3f, 0.2f}, {0.65f, -0.85f}, {1, -0.5f}, {-0.3f, 0.85f}}},
    {"left", {{-1, 0}, {0.1f, -0.95f}, {0.1f, -0.4f}, {1, -0.4f}, {1, 0.4f}, {0.1f, 0.4f}, {0.1f, 0.95f}}},
    {"right",
     {{1, 0}, {-0.1f, -0.95f}, {-0.1f, -0.4f}, {-1, -0.4f}, {-1, 0.4f}, {-0.1f, 0.4f}, {-0.1f, 0.95f}}},
    {"up", {{0, -1}, {0.95f, 0.1f}, {0.4f, 0.1f}, {0.4f, 1}, {-0.4f, 1}, {-0.4f, 0.1f}, {-0.95f, 0.1f}}},
    {"down",
     {{0, 1}, {0.95f, -0.1f}, {0.4f, -0.1f}, {0.4f, -1}, {-0.4f, -1}, {-0.4f, -0.1f}, {-0.95f, -0.1f}}},
};

const std::map<std::string, void (*)(Canvas&, const Picture&)> kLooks{
    {"fill", drawFill},     {"panel", drawPanel}, {"button", drawButton}, {"bar", drawBar},
    {"icon", drawIcon},     {"frame", drawFrame}, {"disc", drawDisc},     {"glow", drawGlow},
    {"person", drawPerson}, {"hills", drawHills}, {"scene", drawScene},   {"ground", drawGround},
    {"text", drawNothing},  {"face", drawFace},
};

}  // namespace

bool isLook(const std::string& name) {
    return kLooks.contains(name) || kPolygons.contains(name);
}

void drawLook(Canvas& canvas, const Picture& picture) {
    if (const auto look = kLooks.find(picture.look); look != kLooks.end())
        return look->second(canvas, picture);
    const float line = picture.line.value_or(std::max(1.0f, smallerSide(picture) / 24));
    drawBody(canvas, picture, polygon(picture, kPolygons.at(picture.look)), line);
}
