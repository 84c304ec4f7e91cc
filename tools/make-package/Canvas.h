#pragma once

#include <algorithm>
#include <cstdint>
#include <string>
#include <vector>

struct Colour {
    float r = 1, g = 1, b = 1, a = 1;

    Colour mixed(const Colour& other, float share) const {
        const auto mix = [share](float x, float y) { return x + (y - x) * share; };
        return {mix(r, other.r), mix(g, other.g), mix(b, other.b), mix(a, other.a)};
    }
    Colour lighter(float share) const { return mixed({1, 1, 1, a}, share); }
    Colour darker(float share) const { return mixed({0, 0, 0, a}, share); }
    Colour faded(float share) const { return {r, g, b, a * share}; }
};

// A picture in the making: shapes with soft edges on a transparent ground. Points count in pixels from the
// top left.
class Canvas {
public:
    Canvas(int width, int height)
        : m_width(width),
          m_height(height),
          m_pixels(std::size_t(width) * std::size_t(height), Colour{0, 0, 0, 0}) {}

    int width() const { return m_width; }
    int height() const { return m_height; }

    // `colour(x, y)` where `distance(x, y)`, the way to the shape's edge, is negative.
    template <class Distance, class Colours>
    void fill(Distance distance, Colours colour) {
        for (int row = 0; row < m_height; ++row)
            for (int column = 0; column < m_width; ++column) {
                const float x = float(column) + 0.5f, y = float(row) + 0.5f;
                const float cover = std::clamp(0.5f - distance(x, y), 0.0f, 1.0f);
                if (cover > 0) blend(column, row, Colour(colour(x, y)).faded(cover));
            }
    }

    void blend(int column, int row, const Colour& colour);
    void place(const Canvas& picture, int left, int top);
    // PNG, or JPEG without alpha, by the name's ending.
    void save(const std::string& path) const;

private:
    std::vector<std::uint8_t> bytes(int channels) const;
    void saveJpeg(const std::string& path) const;

    int m_width;
    int m_height;
    std::vector<Colour> m_pixels;
};
