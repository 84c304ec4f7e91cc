/*
 * Paints what lies behind a picture's label by finding its look in a table of functions; names
 * that aren't there go to the landscapes or the signs. Shapes are distances, negative inside and
 * positive outside, and fills cover one another, so the order of the calls is the order of the
 * layers. Panels, buttons, bars, icons, discs and banners share drawBody and differ in outline,
 * edge width and gloss. Where a look uses radius, line or border, the picture's own value replaces
 * the default.
 */
#include "Looks.h"

#include <cmath>
#include <map>

#include "Landscapes.h"
#include "Picture.h"
#include "Shapes.h"
#include "Signs.h"

namespace {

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
    // The edge must not show through a clear face.
    canvas.fill(picture.top.a < 1 ? rim(shape, line) : shape, flat(borderOf(picture)));
    // The face starts further in than the edge, which stays visible as a ring as wide as the line.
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
    // Unlike the bodies, a fill has an edge only when a line width is given.
    if (picture.line) canvas.fill(rim(wholeBox(picture, 0), *picture.line), flat(borderOf(picture)));
}

void drawPanel(Canvas& canvas, const Picture& picture) {
    const Distance shape = wholeBox(picture, std::min(14.0f, smallerSide(picture) / 5));
    const float line = picture.line.value_or(std::min(3.0f, smallerSide(picture) / 12));
    drawBody(canvas, picture, shape, line);
    if (smallerSide(picture) > 80)
        canvas.fill(rim(inset(shape, line + 5), 1), flat(borderOf(picture).lighter(0.4f).faded(0.6f)));
}

// A window's ground: a broad edge with a light line in it, and studs in the corners.
void drawBoard(Canvas& canvas, const Picture& picture) {
    const float w = float(picture.width), h = float(picture.height);
    const Colour edge = borderOf(picture), dark = edge.darker(0.75f);
    const Distance shape = wholeBox(picture, 16);
    // Four fills from the outside in, each leaving a ring of the one before: dark to 1.5, a bevel
    // to 5, dark again to 6.5, then the face.
    canvas.fill(shape, flat(dark));
    canvas.fill(inset(shape, 1.5f), downward(edge.lighter(0.3f), edge.darker(0.25f), h));
    canvas.fill(inset(shape, 5), flat(dark));
    canvas.fill(inset(shape, 6.5f), face(picture));
    canvas.fill(rim(inset(shape, 11), 1), flat(edge.faded(0.35f)));
    for (const float x : {13.0f, w - 13})
        for (const float y : {13.0f, h - 13}) {
            // The centre is 13 from both sides and the tips reach 12, so a stud stays one pixel
            // inside the picture.
            const Distance stud = polygon({{x, y - 12}, {x + 12, y}, {x, y + 12}, {x - 12, y}});
            canvas.fill(stud, flat(dark));
            canvas.fill(inset(stud, 1.5f), flat(edge.lighter(0.2f)));
        }
}

// A band with pointed ends, for titles.
void drawBanner(Canvas& canvas, const Picture& picture) {
    const float w = float(picture.width), h = float(picture.height), tip = h * 0.45f;
    const Distance shape = polygon({{0, h / 2}, {tip, 0}, {w - tip, 0}, {w, h / 2}, {w - tip, h}, {tip, h}});
    drawBody(canvas, picture, shape, picture.line.value_or(3), true);
}

// Fades out towards both ends.
void drawStreak(Canvas& canvas, const Picture& picture) {
    const Paint paint = face(picture);
    canvas.fill(wholeBox(picture, 0), [&](float x, float y) {
        // The distance to the nearer end as a share of the width, later taken four times: at width
        // 200 the paint has half its strength at x = 25 and all of it from 50 to 150.
        const float fromEnd = std::min(x, float(picture.width) - x) / float(picture.width);
        return paint(x, y).faded(std::min(1.0f, fromEnd * 4));
    });
}

void drawButton(Canvas& canvas, const Picture& picture) {
    drawBody(canvas, picture, wholeBox(picture, smallerSide(picture) * 0.28f), picture.line.value_or(2.5f),
             true);
}

void drawBar(Canvas& canvas, const Picture& picture) {
    // The line shrinks with the bar to leave room for a face: a bar 6 high gets a line of 1.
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
    // The middle stays unpainted. With a smaller side of 128 the line is 8, and the face's colours
    // cover it from 2 to 6, leaving the border colour on both sides.
    canvas.fill(rim(shape, line), flat(borderOf(picture)));
    canvas.fill(rim(inset(shape, line * 0.25f), line * 0.5f), face(picture));
}

void drawDisc(Canvas& canvas, const Picture& picture) {
    // Centre and radii are the same numbers, so the ellipse touches all four sides.
    const float x = float(picture.width) / 2, y = float(picture.height) / 2;
    drawBody(canvas, picture, disc(x, y, x, y), picture.line.value_or(2), true);
}

void drawGlow(Canvas& canvas, const Picture& picture) {
    const float x = float(picture.width) / 2, y = float(picture.height) / 2;
    canvas.fill(disc(x, y, x, y), [&](float px, float py) {
        // Light is 1 in the centre and 0 at the edge, and its square gives a quarter of the
        // strength halfway out. Without the lower limit, points beyond the edge would turn
        // negative and their square would light up again.
        const float light = std::max(0.0f, 1 - std::hypot((px - x) / x, (py - y) / y));
        return picture.bottom.mixed(picture.top, light).faded(light * light);
    });
}

void drawHead(Canvas& canvas, const Picture& picture, float x, float y, float radius) {
    const Colour skin{0.95f, 0.79f, 0.63f}, hair = picture.bottom.darker(0.6f);
    // Painted from back to front: the hair behind, the skin, the hair over the forehead, then the
    // eyes.
    canvas.fill(disc(x, y - radius * 0.2f, radius * 1.22f, radius * 1.3f), flat(hair));
    canvas.fill(disc(x, y, radius, radius * 1.05f), flat(skin));
    canvas.fill(disc(x, y - radius * 0.82f, radius * 0.95f, radius * 0.45f), flat(hair));
    for (const float side : {-1.0f, 1.0f})
        canvas.fill(disc(x + side * radius * 0.4f, y + radius * 0.05f, radius * 0.12f, radius * 0.18f),
                    flat({0.1f, 0.1f, 0.15f}));
}

// The colour is the hair's.
void drawFace(Canvas& canvas, const Picture& picture) {
    // A head is 2.44 radii wide and 2.55 high from hair to chin, so these divisors leave a small
    // margin.
    const float radius = std::min(float(picture.width) / 2.5f, float(picture.height) / 2.65f);
    drawHead(canvas, picture, float(picture.width) / 2, float(picture.height) - radius * 1.1f, radius);
}

// Head and shoulders: stands for a portrait. The colour is the dress.
void drawPerson(Canvas& canvas, const Picture& picture) {
    const float w = float(picture.width), h = float(picture.height), head = std::min(w, h) * 0.24f;
    const float line = std::max(1.5f, head / 14), y = h * 0.40f;
    // The box runs past the picture's bottom, to 1.3 of the height, so only its upper corners show
    // as round shoulders.
    const Distance shoulders =
        box(w / 2 - head * 1.7f, y + head * 1.05f, w / 2 + head * 1.7f, h * 1.3f, head * 1.1f);
    canvas.fill(shoulders, flat(borderOf(picture)));
    canvas.fill(inset(shoulders, line), face(picture));
    // Last, so that the chin covers the shoulders: at 100x100 it ends at y = 67.6, and they begin
    // at 65.2.
    drawHead(canvas, picture, w / 2, y + head * 0.1f, head);
}

float hillHeight(const Picture& picture, int row, float x) {
    // The name shifts the waves, so a build draws the same hills for the same name. The remainder
    // keeps the number small enough for a float to hold the wave's fine steps.
    const auto seed = float(std::hash<std::string>{}(picture.name) % 997) + float(row) * 31;
    const float h = float(picture.height), way = x / h;
    // At height 100 the ridges swing around y = 52, 67 and 82, by at most 10.5 either way, so even
    // the nearest row leaves some ground at the bottom.
    return h * (0.52f + 0.15f * float(row) + 0.07f * std::sin(way * 2.3f + seed) +
                0.035f * std::sin(way * 5.9f + seed * 2));
}

// Three rows of hills, the nearest darkest.
void drawHills(Canvas& canvas, const Picture& picture) {
    // Farthest first, because neighbouring ridges can cross and the nearer one has to cover the
    // other.
    for (int row = 0; row < 3; ++row)
        canvas.fill([&](float x, float y) { return hillHeight(picture, row, x) - y; },
                    downward(picture.bottom.lighter(0.45f - 0.2f * float(row)),
                             picture.bottom.darker(0.15f * float(row)), float(picture.height)));
}

void drawScene(Canvas& canvas, const Picture& picture) {
    // The sky's shading ends at 0.7 of the height, since the farthest ridge lies at most 0.625
    // down and hides what is below it.
    canvas.fill(wholeBox(picture, 0),
                downward(picture.top, picture.top.lighter(0.6f), float(picture.height) * 0.7f));
    drawHills(canvas, picture);
}

// A strip to walk on, with a light upper edge.
void drawGround(Canvas& canvas, const Picture& picture) {
    canvas.fill(wholeBox(picture, 0), face(picture));
    // At height 60 the edge is about 10 thick and waves between 5 and 15.
    const float edge = std::min(float(picture.height) / 6, 14.0f);
    canvas.fill(
        [&](float x, float y) { return y - edge * (1 + 0.3f * std::sin(x / 9) + 0.2f * std::sin(x / 4)); },
        flat(picture.top.lighter(0.3f)));
}

void drawByHand(Canvas& canvas, const Picture& picture) {
    drawShapes(canvas, picture.shapes);
}

// Text has nothing behind it; Picture::draw adds the label.
void drawNothing(Canvas&, const Picture&) {}

// Both functions below search this table first, so a name here wins over a landscape or sign of
// the same name, and a new look needs only its entry.
const std::map<std::string, void (*)(Canvas&, const Picture&)> kLooks{
    {"fill", drawFill},     {"panel", drawPanel},   {"button", drawButton},  {"bar", drawBar},
    {"icon", drawIcon},     {"frame", drawFrame},   {"disc", drawDisc},      {"glow", drawGlow},
    {"person", drawPerson}, {"hills", drawHills},   {"scene", drawScene},    {"ground", drawGround},
    {"text", drawNothing},  {"face", drawFace},     {"drawing", drawByHand}, {"board", drawBoard},
    {"banner", drawBanner}, {"streak", drawStreak},
};

}  // namespace

bool isLook(const std::string& name) {
    return kLooks.contains(name) || isLandscape(name) || isSign(name);
}

void drawLook(Canvas& canvas, const Picture& picture) {
    if (const auto look = kLooks.find(picture.look); look != kLooks.end())
        return look->second(canvas, picture);
    if (isLandscape(picture.look)) return drawLandscape(canvas, picture);
    // Whatever is left is taken for a sign, so a name has to pass isLook first, as Picture::parse
    // sees to.
    drawSign(canvas, picture.look, {picture.top, picture.bottom, picture.border, picture.line});
}
