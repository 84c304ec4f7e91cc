/*
 * Searches the usual font folders of Android and Linux for a font to fall back on. All paths are
 * gathered first and sorted by length, then the faces are loaded one by one until one has both
 * test letters.
 */
#include "engine/text/findMachinesFont.h"

#include <filesystem>
#include <set>

#include "engine/text/FontFace.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

// The plain face of a family mostly has the shortest name.
using Fonts = std::set<std::pair<std::size_t, std::string>>;

Fonts listFonts() {
    Fonts fonts;
    for (const char* folder : {"/system/fonts", "/usr/share/fonts", "/usr/local/share/fonts"}) {
        std::error_code error;
        // A folder that is absent or fails midway sets the error and ends only its own loop.
        for (fs::recursive_directory_iterator file(folder, error), end; !error && file != end;
             file.increment(error)) {
            const std::string path = file->path();
            if (path.ends_with(".ttc") || path.ends_with(".ttf") || path.ends_with(".otf"))
                fonts.emplace(path.size(), path);
        }
    }
    return fonts;
}

}  // namespace

std::string findMachinesFont() {
    std::string latin;
    for (const auto& [length, file] : listFonts()) {
        const std::shared_ptr<FontFace> font = FontFace::load(file);
        if (!font || !font->has(U'A')) continue;
        if (font->has(U'\u6B66')) return file;
        // Remembers just the first font with Latin letters, which is returned if none has the
        // Chinese one too.
        if (latin.empty()) latin = file;
    }
    return latin;
}

}  // namespace engine
