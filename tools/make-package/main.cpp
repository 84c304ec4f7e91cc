// Makes what the package needs and git doesn't keep: fonts, pictures, sprite sheets, bitmap fonts and sounds.
//     make-package PACKAGE
#include <exception>
#include <iostream>

#include "Lettering.h"
#include "ListFile.h"
#include "Picture.h"
#include "Sheet.h"
#include "Sound.h"
#include "Workshop.h"

namespace fs = std::filesystem;

namespace {

constexpr const char* kFreeFont = "/usr/share/fonts/truetype/wqy/wqy-microhei.ttc";
// The Chinese game looks there first.
constexpr const char* kChineseFolder = "localeRes/cn/";

// A change to the tool can alter its output while the recipes stay the same. Workshop compares
// this time with its list's to notice that.
fs::file_time_type newestSource() {
    fs::file_time_type newest = fs::file_time_type::min();
    for (const auto& entry : fs::directory_iterator(TOOL_SOURCES))
        newest = std::max(newest, entry.last_write_time());
    return newest;
}

void copyFonts(Workshop& workshop, const fs::path& package) {
    for (const std::string name : {"fonts/fzmmt.ttf", "fonts/wqy-microhei.ttc"})
        workshop.make({name}, kFreeFont, [&] {
            fs::copy_file(kFreeFont, package / name, fs::copy_options::overwrite_existing);
        });
}

bool makePictures(Workshop& workshop, const std::string& package) {
    Lettering lettering(kFreeFont);
    struct Sheet {
        std::string recipe;
        std::vector<Picture> pictures;
    };
    // Sheets are gathered until all lists are read, because each is drawn as a whole. Its recipe
    // is all its lines together, so changing, adding or moving one makes the sheet again.
    std::map<std::string, Sheet> sheets;
    const bool good = readLists(package, "pictures.txt", [&](const std::string& line) {
        Picture picture = Picture::parse(line);
        // A copy, since the branch for sheets renames the picture and moves it away.
        const std::string name = picture.name;
        // "UI/icons.plist:gold" is the picture "gold" of the sheet "UI/icons.plist".
        if (const std::size_t colon = name.find(".plist:"); colon != std::string::npos) {
            Sheet& sheet = sheets[name.substr(0, colon + 6)];
            picture.name = name.substr(colon + 7);
            sheet.recipe += line + " ; ";
            sheet.pictures.push_back(std::move(picture));
        } else if (name.ends_with(".fnt")) {
            workshop.make({name, pictureBeside(name)}, line, [&] { saveFont(package, picture, lettering); });
        } else {
            // The work refers to locals of this call, which is fine because make() runs it before
            // it returns, or not at all.
            workshop.make({name}, line, [&] { picture.draw(lettering).save(package + name); });
            const std::string chinese = kChineseFolder + name;
            if (!picture.chineseLabel.empty())
                workshop.make({chinese}, line,
                              [&] { picture.inChinese().draw(lettering).save(package + chinese); });
        }
    });
    for (const auto& [name, sheet] : sheets)
        workshop.make({name, pictureBeside(name)}, sheet.recipe,
                      [&] { saveSheet(package, name, sheet.pictures, lettering); });
    return good;
}

bool makeSounds(Workshop& workshop, const std::string& package) {
    return readLists(package, "sounds.txt", [&](const std::string& line) {
        const Sound sound = Sound::parse(line);
        workshop.make({sound.name}, line, [&] { sound.save(package + sound.name); });
    });
}

}  // namespace

int main(int argc, char** argv) try {
    if (argc != 2) {
        std::cerr << "usage: make-package PACKAGE\n";
        return 2;
    }
    if (!fs::is_directory(argv[1])) throw std::runtime_error(std::string("no folder ") + argv[1]);
    // The slash is needed: file names are appended to this as plain text.
    const std::string package = std::string(argv[1]) + "/";
    Workshop workshop(package, newestSource());
    copyFonts(workshop, package);
    // Both run before either result is looked at, so a bad picture list doesn't hide messages
    // about sounds.
    const bool pictures = makePictures(workshop, package), sounds = makeSounds(workshop, package);
    // Leaves before finish(): a line that failed never reached make(), and its file from an
    // earlier run would be deleted as a leftover.
    if (!pictures || !sounds) return 1;
    workshop.finish();
    if (workshop.madeCount() > 0) std::cout << workshop.madeCount() << " package files made\n";
    return 0;
} catch (const std::exception& error) {
    std::cerr << "make-package: " << error.what() << '\n';
    return 1;
}
