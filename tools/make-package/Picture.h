#pragma once

#include <optional>
#include <string>

#include "Canvas.h"
#include "Drawing.h"

class Lettering;

// One line of the picture list:
//     NAME WIDTHxHEIGHT LOOK COLOUR [COLOUR] [border=COLOUR] [line=N] [radius=N] [ink=COLOUR] [size=N]
//     [sign=SIGN] ["LABEL" ["CHINESE LABEL"]]
struct Picture {
    std::string name;
    int width = 0;
    int height = 0;
    std::string look;
    Colour top;     // the face runs from this
    Colour bottom;  // down to this
    std::optional<Colour> border;
    std::optional<float> line;
    std::optional<float> radius;
    Colour ink;
    std::optional<float> fontSize;
    // Stands on the look, in the colour of the ink.
    std::string sign;
    std::u32string label;
    // Empty when the Chinese game has the same picture.
    std::u32string chineseLabel;
    // Of the look "drawing", which has them in place of colours and options.
    std::vector<Shape> shapes;

    // Throws a message for whoever wrote the line.
    static Picture parse(const std::string& line);

    Canvas draw(Lettering& lettering) const;
    Picture inChinese() const;

private:
    struct Area {
        float left, top, width, height;
    };

    void setSign(Canvas& canvas, const Area& area) const;
    void writeLabel(Canvas& canvas, Lettering& lettering, const Area& area) const;
};
