#pragma once

#include <string>
#include <tuple>

#include "engine/text/Font.h"

namespace engine {

class FontFace;

// Every font in use, by file and size. A missing file is asked for again each time.
class FontCache {
public:
    static FontCache& instance();

    // Null when the file is no readable font.
    RefPtr<Font> getFile(const std::string& file, float size);
    RefPtr<Font> getBitmap(const std::string& file, const Vec2& imageOffset);
    // The fallback font, one of the machine's own where that is missing, or boxes.
    RefPtr<Font> getSystem(float size);
    void setSystemFile(const std::string& file) { m_systemFile = file; }
    // Live labels keep theirs. Before the graphics context goes.
    void clear();

private:
    std::unordered_map<std::string, std::shared_ptr<FontFace>> m_faces;
    std::map<std::pair<std::string, float>, RefPtr<Font>, std::less<>> m_files;
    std::map<std::tuple<std::string, float, float>, RefPtr<Font>> m_bitmaps;
    std::map<float, RefPtr<Font>> m_boxes;
    std::string m_systemFile;
};

}  // namespace engine
