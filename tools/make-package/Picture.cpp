/*
 * Turns a line of text into a picture's description, and that into pixels. Parsing cuts off the
 * quoted labels, reads name, size and look, and then takes the rest as shapes or as colours and
 * options; what it can't read ends in an exception. Drawing paints the look first, then the sign,
 * then the label, so the text lies on top. The caller lends the Lettering, whose font size changes
 * on the way.
 */
#include "Picture.h"

#include <cstdio>
#include <sstream>
#include <stdexcept>

#include "Lettering.h"
#include "Looks.h"
#include "Palette.h"
#include "Signs.h"
#include "engine/base/Unicode.h"

namespace {

[[noreturn]] void refuse(const std::string& message) {
    throw std::runtime_error(message);
}

float readNumber(const std::string& text) {
    std::istringstream stream(text);
    float number = 0;
    // The number itself has to reach the end of the text, so "12px" and even "12 " are refused.
    if (!(stream >> number) || !stream.eof() || number < 0) refuse("no number: " + text);
    return number;
}

void readOption(Picture& picture, const std::string& key, const std::string& value) {
    if (key == "border")
        picture.border = readColour(value);
    else if (key == "line")
        picture.line = readNumber(value);
    else if (key == "radius")
        picture.radius = readNumber(value);
    else if (key == "ink")
        picture.ink = readColour(value);
    else if (key == "size")
        picture.fontSize = readNumber(value);
    else if (key == "sign")
        picture.sign = value;
    else
        refuse("unknown option " + key);
}

// "LABEL" ["CHINESE LABEL"]
void readLabels(Picture& picture, const std::string& text) {
    std::size_t end = 0;
    for (std::u32string* label : {&picture.label, &picture.chineseLabel}) {
        const std::size_t start = text.find('"', end);
        if (start == std::string::npos && end > 0) return;
        end = text.find('"', start + 1);
        if (end == std::string::npos || !engine::utf8ToUtf32(text.substr(start + 1, end - start - 1), *label))
            refuse("unreadable label");
        // Past the closing quote, or the next search would take it for the second label's opening
        // one.
        ++end;
    }
}

// COLOUR[>COLOUR] KIND NUMBERS [bare]
Shape readShape(std::string text) {
    std::replace(text.begin(), text.end(), ',', ' ');
    std::istringstream words(text);
    std::string colours, kind, last;
    if (!(words >> colours >> kind)) refuse("expected COLOUR SHAPE NUMBERS");
    std::vector<float> numbers;
    for (float number = 0; words >> number;) numbers.push_back(number);
    // The loop above ends in a failed read; without this reset the word after the numbers couldn't
    // be read.
    words.clear();
    if (words >> last && last != "bare") refuse("no number: " + last);

    Shape shape = Shape::make(kind, std::move(numbers));
    shape.hasEdge = last.empty();
    const std::size_t arrow = colours.find('>');
    shape.top = readColour(colours.substr(0, arrow));
    // A single colour gets a bottom darker by 0.2, but stays flat in a bare shape.
    shape.bottom = arrow != std::string::npos ? readColour(colours.substr(arrow + 1))
                                              : shape.top.darker(shape.hasEdge ? 0.2f : 0);
    return shape;
}

}  // namespace

Picture Picture::parse(const std::string& line) {
    Picture picture;
    const std::size_t quote = line.find('"');
    // Labels may hold blanks, "=" and ";", so they are cut off before the words are split. Options
    // have to stand before the first quote.
    if (quote != std::string::npos) readLabels(picture, line.substr(quote));

    std::istringstream words(line.substr(0, quote));
    std::string size, word;
    if (!(words >> picture.name >> size >> picture.look)) refuse("expected NAME WIDTHxHEIGHT LOOK");
    char rest = 0;
    // The %c catches a tail: "64x32" fills two fields, "64x32px" fills three and is refused.
    if (std::sscanf(size.c_str(), "%dx%d%c", &picture.width, &picture.height, &rest) != 2 ||
        picture.width < 1 || picture.height < 1 || picture.width > 4096 || picture.height > 4096)
        refuse("unreadable size " + size);
    if (!isLook(picture.look)) refuse("unknown look " + picture.look);

    // The shapes use up the rest of the words, so the loop for colours and options finds nothing
    // in a drawing.
    if (picture.look == "drawing")
        for (std::string shape; std::getline(words, shape, ';');) picture.shapes.push_back(readShape(shape));

    // The first colour sets both ends, the bottom darker by 0.3; a further one replaces the
    // bottom.
    int colours = 0;
    while (words >> word) {
        if (const std::size_t equals = word.find('='); equals != std::string::npos)
            readOption(picture, word.substr(0, equals), word.substr(equals + 1));
        else if (++colours == 1)
            picture.bottom = (picture.top = readColour(word)).darker(0.3f);
        else
            picture.bottom = readColour(word);
    }
    if (!picture.sign.empty() && !isSign(picture.sign)) refuse("unknown sign " + picture.sign);
    // The first colour is the ink here, even over an "ink" option.
    if (picture.look == "text") picture.ink = picture.top;
    return picture;
}

Canvas Picture::draw(Lettering& lettering) const {
    Canvas canvas(width, height);
    drawLook(canvas, *this);
    const float w = float(width), h = float(height);
    if (sign.empty()) {
        writeLabel(canvas, lettering, {0, 0, w, h});
    } else if (label.empty()) {
        setSign(canvas, {0, 0, w, h});
    } else if (w > h * 1.5f) {
        // At 200x50 the sign's square spans x = 5 to 55 and the label's area 45 to 195. They may
        // overlap, because the sign fills only part of its square.
        setSign(canvas, {h * 0.1f, 0, h, h});
        writeLabel(canvas, lettering, {h * 0.9f, 0, w - h, h});
    } else {
        setSign(canvas, {0, 0, w, h * 0.8f});
        // The area runs past the bottom, to 1.04 of the height, which puts the label's middle at
        // 0.81.
        writeLabel(canvas, lettering, {0, h * 0.58f, w, h * 0.46f});
    }
    return canvas;
}

Picture Picture::inChinese() const {
    Picture picture = *this;
    // The name stays, so chance shapes that hang on it are the same in both pictures.
    picture.label = chineseLabel;
    return picture;
}

void Picture::setSign(Canvas& canvas, const Area& area) const {
    // A square with 0.64 of the disc's width has a diagonal of 0.91 and fits inside; with 0.74 its
    // corners would stick out at 1.05.
    const float share = look == "disc" ? 0.64f : 0.74f;
    const int side = std::max(1, int(std::min(area.width, area.height) * share));
    // drawSign takes no area, so the sign gets a canvas of its own, at least one pixel wide, which
    // is then placed in the middle.
    Canvas small(side, side);
    drawSign(small, sign, {ink, ink.darker(0.25f), std::nullopt, std::nullopt});
    canvas.place(small, int(area.left + (area.width - float(side)) / 2 + 0.5f),
                 int(area.top + (area.height - float(side)) / 2 + 0.5f));
}

// At each backslash with an "n".
static std::vector<std::u32string> splitLines(const std::u32string& label) {
    std::vector<std::u32string> lines;
    // An empty rest still counts as a line, so a separator at the end adds a blank one. The step
    // past the label's end stops the loop.
    for (std::size_t start = 0; start <= label.size();) {
        const std::size_t end = std::min(label.find(U"\\n", start), label.size());
        lines.push_back(label.substr(start, end - start));
        start = end + 2;
    }
    return lines;
}

void Picture::writeLabel(Canvas& canvas, Lettering& lettering, const Area& area) const {
    if (label.empty()) return;
    // Single letters are icons: they may fill the picture.
    const float natural = label.size() == 1 ? area.height * 0.62f : std::min(area.height * 0.45f, 40.0f);
    float size = fontSize.value_or(natural);
    // The size carries over from line to line and ends up fitting the widest: with room for 90 and
    // 120 needed it drops to three quarters. A size given in the picture is never reduced.
    const std::vector<std::u32string> lines = splitLines(label);
    for (const std::u32string& text : lines)
        if (const float room = area.width * 0.9f, needed = lettering.width(text, size);
            !fontSize && needed > room)
            size *= room / needed;
    const float spacing = size * 1.5f;
    // The first line's middle: in an area 100 high, two lines of size 20 lie at 35 and 65.
    float y = area.top + (area.height - spacing * static_cast<float>(lines.size() - 1)) / 2;
    for (const std::u32string& text : lines) {
        lettering.write(canvas, text, size, area.left + area.width / 2, y, ink,
                        look == "text" ? border.value_or(bottom.darker(0.65f)) : bottom.darker(0.65f));
        y += spacing;
    }
}
