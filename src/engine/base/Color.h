/*
 * Holds colours as bytes or as floats and converts between them. The defaults are white, and
 * opaque where there is an alpha. Bytes are divided by 255 on the way to floats, and toBytes()
 * rounds on the way back, so a byte comes back unchanged.
 */
#pragma once

#include <cstdint>

namespace engine {

struct Color3B {
    std::uint8_t r = 255, g = 255, b = 255;

    Color3B() = default;
    // Keeps only the low eight bits of each value: 256 becomes 0. Nothing is clamped here, unlike
    // in toBytes().
    constexpr Color3B(int r, int g, int b)
        : r(static_cast<std::uint8_t>(r)), g(static_cast<std::uint8_t>(g)), b(static_cast<std::uint8_t>(b)) {}
    bool operator==(const Color3B&) const = default;
};

struct Color4B {
    std::uint8_t r = 255, g = 255, b = 255, a = 255;

    constexpr Color4B() = default;
    constexpr Color4B(int r, int g, int b, int a = 255)
        : r(static_cast<std::uint8_t>(r)),
          g(static_cast<std::uint8_t>(g)),
          b(static_cast<std::uint8_t>(b)),
          a(static_cast<std::uint8_t>(a)) {}
    explicit constexpr Color4B(const Color3B& c, int a = 255) : Color4B(c.r, c.g, c.b, a) {}
    bool operator==(const Color4B&) const = default;
    Color3B rgb() const { return {r, g, b}; }
};

// Components from 0 to 1.
struct Color4F {
    float r = 1, g = 1, b = 1, a = 1;

    Color4F() = default;
    constexpr Color4F(float r, float g, float b, float a = 1) : r(r), g(g), b(b), a(a) {}
    explicit constexpr Color4F(const Color4B& c)
        : r(c.r / 255.f), g(c.g / 255.f), b(c.b / 255.f), a(c.a / 255.f) {}
    bool operator==(const Color4F&) const = default;
    // Rounded, and cut to what bytes can hold.
    constexpr Color4B toBytes() const {
        const auto part = [](float value) {
            // 0.5 gives 127.5 + 0.5 = 128, and anything above 1 gives 255. Negative values and NaN
            // fail the first test and give 0.
            return value > 0 ? static_cast<int>((value < 1 ? value : 1) * 255 + 0.5f) : 0;
        };
        return {part(r), part(g), part(b), part(a)};
    }
};

}  // namespace engine
