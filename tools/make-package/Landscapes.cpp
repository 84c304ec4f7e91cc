#include "Landscapes.h"

#include <cmath>
#include <map>
#include <numbers>
#include <random>

#include "Picture.h"
#include "Shapes.h"

namespace {

constexpr float kTurn = 2 * std::numbers::pi_v<float>;
constexpr Colour kBark{0.36f, 0.25f, 0.17f};

// One picture in the making, with its own chances.
struct Drawing {
    Drawing(Canvas& canvas, const Picture& picture) : canvas(canvas), picture(picture) {
        std::seed_seq seed(picture.name.begin(), picture.name.end());
        dice.seed(seed);
    }

    float between(float low, float high) { return low + (high - low) * float(dice() % 10000) / 10000; }
    Paint face() const { return downward(picture.top, picture.bottom, h); }

    Canvas& canvas;
    const Picture& picture;
    float w = float(picture.width);
    float h = float(picture.height);
    std::mt19937 dice;
};

// The upper edge of a band, as a y for each column.
using Skyline = std::vector<float>;

Skyline waves(Drawing& d, float middle, float height, std::initializer_list<int> counts) {
    Skyline line(std::size_t(d.w), middle);
    for (const int count : counts) {
        const float phase = d.between(0, kTurn);
        for (std::size_t x = 0; x < line.size(); ++x)
            line[x] += height * std::sin(phase + kTurn * float(count) * float(x) / d.w);
        height /= 2;
    }
    return line;
}

// Raises the line to a shape, which gives its height for -1 to 1 of its width; it wraps round the ends.
template <class Shape>
void raise(Skyline& line, float middle, float halfWidth, float foot, float height, Shape shape) {
    const int count = int(line.size());
    for (int x = int(middle - halfWidth) + 1; float(x) < middle + halfWidth; ++x) {
        float& y = line[std::size_t((x % count + count) % count)];
        y = std::min(y, foot - height * shape(std::clamp((float(x) - middle) / halfWidth, -1.0f, 1.0f)));
    }
}

float pointed(float at) {
    return 1 - std::fabs(at);
}

float rounded(float at) {
    return std::sqrt(1 - at * at);
}

Distance below(const Skyline& line) {
    return [line](float x, float y) {
        const auto column = std::size_t(x);
        const float slope = std::min(std::fabs(line[(column + 1) % line.size()] - line[column]), 6.0f);
        return (line[column] - y) / std::hypot(1.0f, slope);
    };
}

// Rows of a band from back to front; the far ones are paler.
template <class Row>
void drawRows(Drawing& d, int rows, Row row) {
    for (int i = 0; i < rows; ++i) {
        const float haze = 0.22f * float(rows - 1 - i);
        d.canvas.fill(below(row(float(i))),
                      downward(d.picture.top.lighter(haze), d.picture.bottom.lighter(haze), d.h));
    }
}

// The border's colour caps the summits.
void drawPeaks(Drawing& d) {
    for (const float row : {0.0f, 1.0f}) {
        Skyline line(std::size_t(d.w), d.h * 0.85f);
        for (float x = d.between(0, 100); x < d.w; x += d.between(170, 330))
            raise(line, x, d.h * d.between(0.6f, 0.9f), d.h, d.h * d.between(0.66f, 0.96f) * (1 - 0.3f * row),
                  pointed);
        const Skyline crags = waves(d, 0, 5, {17, 41, 67}),
                      snow = waves(d, d.h * (0.3f + 0.14f * row), 10, {23, 53});
        for (std::size_t x = 0; x < line.size(); ++x) line[x] += crags[x];
        const float haze = 0.25f * (1 - row);
        d.canvas.fill(below(line),
                      downward(d.picture.top.lighter(haze), d.picture.bottom.lighter(haze), d.h));
        if (d.picture.border)
            d.canvas.fill(without(below(line), below(snow)), flat(d.picture.border->faded(0.85f)));
    }
}

void drawDowns(Drawing& d) {
    drawRows(d, 3, [&](float row) {
        Skyline line = waves(d, d.h * (0.3f + 0.2f * row), d.h * 0.11f, {2, 3, 7});
        const Skyline ground = line;
        for (float x = d.between(0, 200); x < d.w;
             x += d.between(0, 1) < 0.65f ? 14 + 4 * row : d.between(90, 260))
            raise(line, x, 11 + 4 * row, ground[std::size_t(x)] + 3, d.between(12, 22) + 6 * row, rounded);
        return line;
    });
}

void drawWoods(Drawing& d) {
    const auto fir = [](float at) { return pointed(at) - 0.07f * std::fmod(pointed(at) * 5, 1.0f); };
    drawRows(d, 3, [&](float row) {
        Skyline line(std::size_t(d.w), d.h * (0.5f + 0.14f * row));
        for (float x = 0; x < d.w; x += d.between(22, 60))
            raise(line, x, d.h * d.between(0.09f, 0.13f), d.h * (0.6f + 0.16f * row),
                  d.h * d.between(0.32f, 0.58f), fir);
        return line;
    });
}

void drawRoofs(Drawing& d) {
    const auto house = [](float at) {
        return 0.68f + 0.32f * std::min(1.0f, 2.2f * pointed(at) * pointed(at) + 0.5f * pointed(at));
    };
    drawRows(d, 2, [&](float row) {
        Skyline line(std::size_t(d.w), d.h * (0.68f + 0.12f * row));
        for (float x = 0; x < d.w; x += d.between(100, 190))
            raise(line, x, d.between(42, 78), d.h, d.h * d.between(0.55f, 0.95f) * (1 - 0.25f * row), house);
        return line;
    });
}

void drawGrass(Drawing& d) {
    drawRows(d, 1, [&](float) {
        Skyline line = waves(d, d.h * 0.82f, d.h * 0.12f, {3, 7});
        const Skyline ground = line;
        for (float x = 0; x < d.w; x += d.between(0, 1) < 0.85f ? d.between(4, 10) : d.between(30, 110))
            raise(line, x, d.between(4, 7), ground[std::size_t(x)] + 6, d.h * d.between(0.2f, 0.62f),
                  pointed);
        return line;
    });
}

// A path of the border's colour between two verges; feet stand 45 below the top.
void drawRoad(Drawing& d) {
    const Colour path = d.picture.border.value_or(d.picture.top.lighter(0.4f));
    Skyline verge(std::size_t(d.w), 10);
    for (float x = 0; x < d.w; x += d.between(5, 16))
        raise(verge, x, d.between(3, 9), 12, d.between(3, 11), pointed);
    d.canvas.fill(below(verge), downward(d.picture.top, d.picture.bottom, 220));
    const Distance band = without(below(waves(d, 24, 2.5f, {3, 8, 19})), below(waves(d, 96, 5, {2, 7, 23})));
    d.canvas.fill(inset(band, -3), flat(d.picture.bottom.faded(0.35f)));
    d.canvas.fill(band, downward(path.lighter(0.15f), path.darker(0.14f), 100));
    for (int i = 0; i < 46; ++i) {
        const bool isOnPath = i % 2;
        const float size = d.between(3, 9), y = isOnPath ? d.between(34, 86) : d.between(112, 200);
        d.canvas.fill(
            disc(d.between(24, d.w - 24), y, size * (isOnPath ? 1 : 2.2f), size * 0.4f),
            flat(isOnPath ? path.darker(0.3f).faded(0.45f) : d.picture.top.lighter(0.1f).faded(0.4f)));
    }
}

// Lumps with light from above, within an oval.
void drawCrown(Drawing& d, float middleY, float radiusY, float lump) {
    for (const float light : {0.0f, 0.45f, 1.0f})
        for (int i = 0; i < 11; ++i) {
            const float angle = kTurn * (float(i) + d.between(0, 0.6f)) / 11;
            const float reach = (1 - 0.5f * light) * (i % 4 == 3 ? 0.4f : 1),
                        size = lump * d.between(0.8f, 1) * (1 - 0.3f * light);
            const float x = d.w / 2 + (d.w / 2 - lump) * (reach * std::cos(angle) - 0.2f * light);
            const float y = middleY + (radiusY - lump) * (reach * std::sin(angle) - 0.4f * light);
            d.canvas.fill(disc(x, y, size, size * 0.9f), flat(d.picture.bottom.mixed(d.picture.top, light)));
        }
}

void drawOak(Drawing& d) {
    const float x = d.w / 2, trunk = d.w * 0.055f;
    const Paint bark = downward(kBark.darker(0.45f), kBark.lighter(0.08f), d.h);
    d.canvas.fill(polygon({{x - trunk, d.h * 0.4f},
                           {x + trunk, d.h * 0.4f},
                           {x + trunk, d.h * 0.9f},
                           {x + trunk * 2, d.h},
                           {x - trunk * 2, d.h},
                           {x - trunk * 1.1f, d.h * 0.9f}}),
                  bark);
    for (const float side : {-1.0f, 1.0f})
        d.canvas.fill(
            stroke({{x, d.h * (0.76f + 0.03f * side)}, {x + side * d.w * 0.2f, d.h * 0.54f}}, trunk), bark);
    drawCrown(d, d.h * 0.34f, d.h * 0.33f, d.w * 0.17f);
}

void drawBush(Drawing& d) {
    drawCrown(d, d.h * 0.68f, d.h * 0.66f, d.h * 0.36f);
}

// The border's colour lies on the branches.
void drawPine(Drawing& d) {
    constexpr int kTiers = 5;
    const float x = d.w / 2;
    d.canvas.fill(box(x - d.w * 0.05f, d.h * 0.7f, x + d.w * 0.05f, d.h), flat(kBark.darker(0.2f)));
    for (int tier = kTiers; tier > 0; --tier) {
        const float share = float(tier) / kTiers, foot = d.h * (0.08f + 0.78f * share),
                    tip = std::max(foot - d.h * 0.34f, 0.0f);
        const float half = x * (0.22f + 0.77f * share), hem = d.h * 0.03f;
        const Distance branches = polygon({{x, tip},
                                           {x + half, foot - hem},
                                           {x + half * 0.5f, foot - hem * 1.3f},
                                           {x + half * 0.2f, foot},
                                           {x - half * 0.4f, foot - hem * 0.6f},
                                           {x - half, foot - hem}});
        d.canvas.fill(branches, flat(d.picture.top.mixed(d.picture.bottom, 0.35f + 0.6f * share)));
        const auto sunny = [&](float px, float py) {
            return std::max(
                {branches(px, py), px - x - (py - tip) * 0.1f, py - foot + hem * 2 + 3 * std::sin(px / 5)});
        };
        d.canvas.fill(sunny,
                      flat(d.picture.border.value_or(d.picture.top.mixed(d.picture.bottom, 0.5f * share))));
    }
}

void drawRock(Drawing& d) {
    const Point top{d.w * d.between(0.35f, 0.5f), 1}, shoulder{d.w * 0.12f, d.h * d.between(0.25f, 0.45f)};
    const Point edge{d.w * d.between(0.7f, 0.85f), d.h * d.between(0.1f, 0.3f)};
    d.canvas.fill(polygon({{0, d.h}, shoulder, top, edge, {d.w, d.h}}), flat(d.picture.bottom));
    d.canvas.fill(polygon({{0, d.h}, shoulder, top, edge, {d.w * 0.58f, d.h * 0.5f}, {d.w * 0.5f, d.h}}),
                  d.face());
    d.canvas.fill(polygon({shoulder, top, edge, {d.w * 0.45f, d.h * 0.36f}}),
                  flat(d.picture.border.value_or(d.picture.top.lighter(0.2f))));
}

void drawPuff(Drawing& d) {
    Distance cloud = box(1, d.h * 0.62f, d.w - 1, d.h - 1, d.h);
    for (const float at : {0.22f, 0.4f, 0.58f, 0.76f}) {
        const float size = d.h * d.between(0.85f, 1) * (0.52f - 0.7f * std::fabs(at - 0.45f));
        cloud = joined(cloud, disc(d.w * at, d.h * 0.94f - size, size * 1.25f, size));
    }
    d.canvas.fill(cloud, d.face());
}

void drawBricks(Drawing& d) {
    constexpr float kHeight = 24, kWidth = 56, kJoint = 2;
    d.canvas.fill(box(0, 0, d.w, d.h), [&, face = d.face()](float x, float y) {
        const float row = std::floor(y / kHeight), along = x + std::fmod(row, 2.0f) * kWidth / 2;
        const bool isJoint = std::fmod(y, kHeight) < kJoint || std::fmod(along, kWidth) < kJoint;
        return face(x, y).darker(
            isJoint ? 0.3f : 0.06f + 0.06f * std::sin(row * 7 + std::floor(along / kWidth) * 13));
    });
}

// Streaks from the edges towards an empty middle. A square one turns behind a prize, and is round for that.
void drawRays(Drawing& d) {
    Skyline reach(2048, 2);
    const bool isRound = d.w == d.h;
    const float breadth = isRound ? 5 : 1, shift = isRound ? 0.3f : 0, end = isRound ? 1 : 2;
    for (float at = 0; at < float(reach.size()); at += breadth * d.between(9, 36))
        raise(reach, at, breadth * d.between(2, 6), 1.6f, d.between(0.7f, 1.15f), pointed);
    d.canvas.fill(box(0, 0, d.w, d.h), [&](float x, float y) {
        const float dx = 2 * x / d.w - 1, dy = 2 * y / d.h - 1, far = std::hypot(dx, dy);
        const float start =
            reach[std::size_t((std::atan2(dy, dx) / kTurn + 0.5f) * float(reach.size())) % reach.size()];
        return d.picture.top.faded(
            std::clamp(std::min((far + shift - start) * 4, (end - far) * 3), 0.0f, 1.0f));
    });
}

const std::map<std::string, void (*)(Drawing&)> kLandscapes{
    {"peaks", drawPeaks}, {"downs", drawDowns}, {"woods", drawWoods}, {"roofs", drawRoofs},
    {"grass", drawGrass}, {"road", drawRoad},   {"oak", drawOak},     {"bush", drawBush},
    {"pine", drawPine},   {"rock", drawRock},   {"puff", drawPuff},   {"bricks", drawBricks},
    {"rays", drawRays},
};

}  // namespace

bool isLandscape(const std::string& look) {
    return kLandscapes.contains(look);
}

void drawLandscape(Canvas& canvas, const Picture& picture) {
    Drawing drawing(canvas, picture);
    kLandscapes.at(picture.look)(drawing);
}
