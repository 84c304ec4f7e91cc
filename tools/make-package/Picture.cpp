#include "Picture.h"

#include <cstdio>
#include <map>
#include <sstream>
#include <stdexcept>

#include "Lettering.h"
#include "Looks.h"
#include "engine/base/Unicode.h"

namespace {

[[noreturn]] void refuse(const std::string& message) {
    throw std::runtime_error(message);
}

Colour shade(unsigned rgb, unsigned alpha = 255) {
    return {float(rgb >> 16 & 255) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255,
            float(alpha) / 255};
}

const std::map<std::string, unsigned> kPalette{
    {"white", 0xFFFFFF}, {"black", 0x101014}, {"grey", 0x7C8290},   {"ink", 0x232B3B},  {"slate", 0x3D4A63},
    {"paper", 0xEADFC4}, {"wood", 0x7A4E2D},  {"stone", 0x8C8577},  {"gold", 0xE3B04B}, {"orange", 0xE07B2F},
    {"red", 0xC63D3D},   {"pink", 0xE58BA6},  {"purple", 0x8A55C7}, {"blue", 0x3F7FD0}, {"sky", 0x8CC8EE},
    {"teal", 0x2E9C97},  {"green", 0x4CA64F}, {"leaf", 0x88B04B},   {"sand", 0xD8BE8A}, {"skin", 0xF2C9A1},
};

Colour readColour(const std::string& text) {
    if (const auto known = kPalette.find(text); known != kPalette.end()) return shade(known->second);
    unsigned rgb = 0, alpha = 255;
    const bool hexadecimal = text.find_first_not_of("0123456789abcdefABCDEF", 1) == std::string::npos;
    if (text[0] != '#' || !hexadecimal || (text.size() != 7 && text.size() != 9))
        refuse("unknown colour " + text);
    std::sscanf(text.c_str(), "#%6x%2x", &rgb, &alpha);
    return shade(rgb, alpha);
}

float readNumber(const std::string& text) {
    std::istringstream stream(text);
    float number = 0;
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
    else
        refuse("unknown option " + key);
}

}  // namespace

Picture Picture::parse(const std::string& line) {
    Picture picture;
    const std::size_t quote = line.find('"'), end = line.rfind('"');
    if (quote != std::string::npos &&
        (end == quote || !engine::utf8ToUtf32(line.substr(quote + 1, end - quote - 1), picture.label)))
        refuse("unreadable label");

    std::istringstream words(line.substr(0, quote));
    std::string size, word;
    if (!(words >> picture.name >> size >> picture.look)) refuse("expected NAME WIDTHxHEIGHT LOOK");
    char rest = 0;
    if (std::sscanf(size.c_str(), "%dx%d%c", &picture.width, &picture.height, &rest) != 2 ||
        picture.width < 1 || picture.height < 1 || picture.width > 4096 || picture.height > 4096)
        refuse("unreadable size " + size);
    if (!isLook(picture.look)) refuse("unknown look " + picture.look);

    int colours = 0;
    while (words >> word) {
        if (const std::size_t equals = word.find('='); equals != std::string::npos)
            readOption(picture, word.substr(0, equals), word.substr(equals + 1));
        else if (++colours == 1)
            picture.bottom = (picture.top = readColour(word)).darker(0.3f);
        else
            picture.bottom = readColour(word);
    }
    if (picture.look == "text") picture.ink = picture.top;
    return picture;
}

Canvas Picture::draw(Lettering& lettering) const {
    Canvas canvas(width, height);
    drawLook(canvas, *this);
    writeLabel(canvas, lettering);
    return canvas;
}

void Picture::writeLabel(Canvas& canvas, Lettering& lettering) const {
    if (label.empty()) return;
    // Single letters are icons: they may fill the picture.
    const float natural = label.size() == 1 ? float(height) * 0.62f : std::min(float(height) * 0.45f, 40.0f);
    float size = fontSize.value_or(natural);
    if (const float room = float(width) * 0.9f, needed = lettering.width(label, size);
        !fontSize && needed > room)
        size *= room / needed;
    lettering.write(canvas, label, size, float(width) / 2, float(height) / 2, ink,
                    border.value_or(bottom.darker(0.65f)));
}
