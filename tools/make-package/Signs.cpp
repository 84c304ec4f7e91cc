/*
 * Draws a sign from a short text that describes its parts. The parts are separated by semicolons
 * and painted in order, later ones over earlier ones; each is a tone, a shape, and further shapes
 * joined to it or cut from it. Coordinates are hundredths of the canvas, so one text serves
 * pictures of different sizes.
 */
#include "Signs.h"

#include <sstream>
#include <stdexcept>

#include "Palette.h"
#include "Shapes.h"
#include "SignOutlines.h"

namespace {

std::vector<float> readNumbers(std::istream& words) {
    std::vector<float> numbers;
    // Looks before it reads: a failed read would stop the stream, and readOutline() still has to
    // take the operation that follows. A number must therefore begin with a digit, and a minus
    // ends the list.
    for (float number = 0; std::isdigit((words >> std::ws).peek()) && words >> number;)
        numbers.push_back(number);
    return numbers;
}

std::vector<Point> pointsOf(const std::vector<float>& numbers, std::size_t first, const Point& scale) {
    std::vector<Point> points;
    for (std::size_t i = first; i + 1 < numbers.size(); i += 2)
        points.push_back({numbers[i] * scale.x, numbers[i + 1] * scale.y});
    return points;
}

Distance readShape(std::istream& words, const Point& scale) {
    char kind = 0;
    words >> kind;
    const std::vector<float> n = readNumbers(words);
    const float smaller = std::min(scale.x, scale.y);
    switch (kind) {
        case 'p':
            return polygon(pointsOf(n, 0, scale));
        case 'l':
            // Widths and corner radii go by the smaller scale: on a 200x100 canvas a width of 10
            // becomes 10 pixels.
            return stroke(pointsOf(n, 1, scale), n.at(0) * smaller);
        case 'o':
            // With three numbers the last serves for both radii; a fourth is the vertical one.
            return disc(n.at(0) * scale.x, n.at(1) * scale.y, n.at(2) * scale.x, n.back() * scale.y);
        case 'r':
            return box(n.at(0) * scale.x, n.at(1) * scale.y, n.at(2) * scale.x, n.at(3) * scale.y,
                       n.at(4) * smaller);
        default:
            throw std::logic_error(std::string("unknown shape ") + kind);
    }
}

Distance readOutline(std::istream& words, const Point& scale) {
    Distance outline = readShape(words, scale);
    // Works strictly from left to right, so a cut goes through all that was joined before it but
    // not through what follows.
    for (char operation = 0; words >> operation;)
        outline = (operation == '+' ? joined : without)(outline, readShape(words, scale));
    return outline;
}

void drawPart(Canvas& canvas, const std::string& part, const SignStyle& style) {
    const float width = float(canvas.width()), height = float(canvas.height());
    std::istringstream words(part);
    std::string tone;
    words >> tone;
    const Distance outline = readOutline(words, {width / 100, height / 100});
    if (tone == "mark") return canvas.fill(outline, flat(style.bottom.darker(0.7f)));
    if (tone == "shine") return canvas.fill(outline, flat({1, 1, 1, 0.55f}));

    const Colour top = tone == "*" ? style.top : readColour(tone).lighter(0.15f);
    const Colour bottom = tone == "*" ? style.bottom : readColour(tone).darker(0.15f);
    const float line = style.line.value_or(std::max(1.0f, std::min(width, height) / 32));
    // The whole outline is filled with the edge's colour, then the face is painted over it, `line`
    // further in. What stays visible is the edge.
    canvas.fill(outline, flat(style.border.value_or(bottom.darker(0.68f))));
    canvas.fill(inset(outline, line), downward(top, bottom, height));
}

}  // namespace

bool isSign(const std::string& name) {
    return kSignOutlines.contains(name);
}

void drawSign(Canvas& canvas, const std::string& name, const SignStyle& style) {
    // The name must be one that isSign() accepts.
    std::istringstream parts(kSignOutlines.at(name));
    for (std::string part; std::getline(parts, part, ';');) drawPart(canvas, part, style);
}
