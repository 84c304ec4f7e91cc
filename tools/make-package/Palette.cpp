/*
 * Turns a text into a colour with parts from 0 to 1, looking it up as a name first and reading it
 * as hexadecimal digits otherwise.
 */
#include "Palette.h"

#include <cstdio>
#include <map>
#include <stdexcept>

namespace {

Colour shade(unsigned rgb, unsigned alpha = 255) {
    // Shifts bind tighter than the mask: 0xE3B04B gives 227, 176 and 75, each divided by 255.
    return {float(rgb >> 16 & 255) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255,
            float(alpha) / 255};
}

const std::map<std::string, unsigned> kPalette{
    {"white", 0xFFFFFF}, {"black", 0x101014}, {"grey", 0x7C8290},   {"ink", 0x232B3B},  {"slate", 0x3D4A63},
    {"paper", 0xEADFC4}, {"wood", 0x7A4E2D},  {"stone", 0x8C8577},  {"gold", 0xE3B04B}, {"orange", 0xE07B2F},
    {"red", 0xC63D3D},   {"pink", 0xE58BA6},  {"purple", 0x8A55C7}, {"blue", 0x3F7FD0}, {"sky", 0x8CC8EE},
    {"teal", 0x2E9C97},  {"green", 0x4CA64F}, {"leaf", 0x88B04B},   {"sand", 0xD8BE8A}, {"skin", 0xF2C9A1},
};

}  // namespace

Colour readColour(const std::string& text) {
    if (const auto known = kPalette.find(text); known != kPalette.end()) return shade(known->second);
    unsigned rgb = 0, alpha = 255;
    // Checked beforehand, because %x would also take blanks, signs and "0x".
    const bool hexadecimal = text.find_first_not_of("0123456789abcdefABCDEF", 1) == std::string::npos;
    if (text[0] != '#' || !hexadecimal || (text.size() != 7 && text.size() != 9))
        throw std::runtime_error("unknown colour " + text);
    // Six digits fill only the first field, so alpha stays 255; "#FF000080" gives 128, about half.
    std::sscanf(text.c_str(), "#%6x%2x", &rgb, &alpha);
    return shade(rgb, alpha);
}
