/*
 * Packs drawn pictures into one image and writes a text list of where each lies. For a sheet the
 * places are worked out first, because the canvas needs its full size before anything is drawn,
 * and the list is written from those same places. A font puts its letters into equal cells of a
 * single row and writes its list while it draws.
 */
#include "Sheet.h"

#include <cmath>
#include <fstream>

#include "Lettering.h"
#include "engine/io/PropertyList.h"

namespace {

constexpr int kGap = 2;  // keeps neighbours out of a scaled picture's edge

struct Place {
    int x, y;
};

// Rows from the top, filled from the left.
std::vector<Place> arrange(const std::vector<Picture>& pictures, int& width, int& height) {
    double area = 0;
    int widest = 0;
    for (const Picture& picture : pictures) {
        area += double(picture.width + kGap) * (picture.height + kGap);
        widest = std::max(widest, picture.width + kGap);
    }
    // Roughly square, with a tenth to spare: a hundred pictures of 30x30 take 102400 with their
    // gaps, whose root is 320, so the width is 352.
    width = std::max(widest, int(std::sqrt(area) * 1.1));

    std::vector<Place> places;
    int x = 0, y = 0, rowHeight = 0;
    for (const Picture& picture : pictures) {
        // The gap after a row's last picture may hang over the edge. At x = 0 this is never true,
        // since the width is at least the widest picture's, so no row stays empty.
        if (x + picture.width > width) {
            x = 0;
            y += rowHeight + kGap;
            rowHeight = 0;
        }
        places.push_back({x, y});
        x += picture.width + kGap;
        rowHeight = std::max(rowHeight, picture.height);
    }
    height = y + rowHeight;
    return places;
}

}  // namespace

std::string pictureBeside(const std::string& listName) {
    return listName.substr(0, listName.rfind('.')) + ".png";
}

void saveSheet(const std::string& folder, const std::string& listName, const std::vector<Picture>& pictures,
               Lettering& lettering) {
    int width = 0, height = 0;
    const std::vector<Place> places = arrange(pictures, width, height);
    Canvas canvas(width, height);
    engine::ValueMap frames;
    for (std::size_t i = 0; i < pictures.size(); ++i) {
        const Picture& picture = pictures[i];
        canvas.place(picture.draw(lettering), places[i].x, places[i].y);
        frames[picture.name] = std::to_string(places[i].x) + "," + std::to_string(places[i].y) + "," +
                               std::to_string(picture.width) + "," + std::to_string(picture.height);
    }
    canvas.save(folder + pictureBeside(listName));
    std::ofstream(folder + listName) << engine::writePropertyList(
        {{"picture", pictureBeside(listName)}, {"frames", std::move(frames)}});
}

void saveFont(const std::string& folder, const Picture& picture, Lettering& lettering) {
    Canvas canvas(int(picture.label.size()) * (picture.width + kGap), picture.height);
    std::ofstream list(folder + picture.name);
    list << "picture " << pictureBeside(picture.name) << "\nline " << picture.height << '\n';
    const float size = picture.fontSize.value_or(float(picture.height) * 0.85f);
    int x = 0;
    for (const char32_t letter : picture.label) {
        Picture cell = picture;
        cell.label = letter;
        cell.fontSize = size;
        canvas.place(cell.draw(lettering), x, 0);
        // The listed part is the middle of the cell, a little wider than the letter but not wider
        // than the cell. In a cell of 40, a letter 20.3 wide gets 21 + 2 = 23 and begins 8 into
        // the cell.
        const int width = std::min(picture.width, int(std::ceil(lettering.width(cell.label, size))) + 2);
        const int left = x + (picture.width - width) / 2;
        list << unsigned(letter) << ' ' << left << " 0 " << width << ' ' << picture.height << " 0 0 " << width
             << '\n';
        x += picture.width + kGap;
    }
    canvas.save(folder + pictureBeside(picture.name));
}
