#include "engine/layout/LayoutOptions.h"

#include <cstdlib>

#include "engine/base/Numbers.h"

namespace engine {

namespace {

constexpr Size kDesign(1136, 640);

// Reads one number and moves the text, which ends with its attribute, behind it and its comma; 0 when there
// is none.
float takeNumber(std::string_view& text) {
    const auto number = static_cast<float>(readNumber(text.data()));
    const std::size_t comma = text.find(',');
    text.remove_prefix(comma == std::string_view::npos ? text.size() : comma + 1);
    return std::isfinite(number) ? number : 0;
}

int toInt(float number) {
    return static_cast<int>(std::clamp(number, -2e9f, 2e9f));
}

float placeAxis(int digit, float place, float design, float window) {
    if (digit == 3) return window * place / design;
    if (digit == 2) return window - (design - place);
    return place;
}

}  // namespace

const std::string* LayoutOptions::find(const std::string& attribute) const {
    const auto found = m_attributes.find(attribute);
    return found == m_attributes.end() ? nullptr : &found->second;
}

std::string LayoutOptions::getText(const std::string& attribute, const std::string& fallback) const {
    const std::string* text = find(attribute);
    return text ? *text : fallback;
}

int LayoutOptions::getInt(const std::string& attribute, int fallback) const {
    const std::string* text = find(attribute);
    return text ? std::atoi(text->c_str()) : fallback;
}

float LayoutOptions::getFloat(const std::string& attribute, float fallback) const {
    const std::string* text = find(attribute);
    if (!text) return fallback;
    std::string_view rest = *text;
    return takeNumber(rest);
}

bool LayoutOptions::getBool(const std::string& attribute, bool fallback) const {
    const std::string* text = find(attribute);
    return text ? *text == "1" || *text == "true" : fallback;
}

Vec2 LayoutOptions::getPair(const std::string& attribute, const Vec2& fallback) const {
    const std::string* text = find(attribute);
    if (!text) return fallback;
    std::string_view rest = *text;
    const float first = takeNumber(rest);
    return {first, takeNumber(rest)};
}

Rect LayoutOptions::getRect(const std::string& attribute) const {
    const std::string* text = find(attribute);
    if (!text) return {};
    std::string_view rest = *text;
    const float x = takeNumber(rest), y = takeNumber(rest), width = takeNumber(rest);
    return {x, y, width, takeNumber(rest)};
}

Color4B LayoutOptions::getColor(const std::string& attribute, const Color4B& fallback) const {
    const std::string* text = find(attribute);
    if (!text) return fallback;
    std::string_view rest = *text;
    const auto component = [&rest] { return std::clamp(toInt(takeNumber(rest)), 0, 255); };
    const int red = component(), green = component(), blue = component();
    return {red, green, blue, rest.empty() ? 255 : component()};
}

Size LayoutOptions::getSize(const std::string& attribute) const {
    const Vec2 pair = getPair(attribute, {});
    return {pair.x, pair.y};
}

LayoutOptions LayoutOptions::embeddedBy(const LayoutOptions& place) const {
    LayoutOptions result = *this;
    for (const auto& [attribute, text] : place.m_attributes)
        if (attribute != "src") result.m_attributes[attribute] = text;
    return result;
}

Vec2 placeByTag(int tag, const Vec2& position, const Size& window) {
    if (tag > -10) return position;
    return {placeAxis(-(tag / 10), position.x, kDesign.width, window.width),
            placeAxis(-(tag % 10), position.y, kDesign.height, window.height)};
}

}  // namespace engine
