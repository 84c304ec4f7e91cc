#pragma once

#include <memory>
#include <string>

typedef struct FT_FaceRec_* FT_Face;

namespace engine {

// A font file held in memory, its first face opened; shared by all its sizes.
class FontFace {
public:
    // Null when the file is missing or no font.
    static std::shared_ptr<FontFace> load(const std::string& file);
    ~FontFace();
    FontFace(const FontFace&) = delete;
    FontFace& operator=(const FontFace&) = delete;

    bool has(char32_t letter) const;
    // The face, set to a size in points.
    FT_Face at(float size);

private:
    FontFace() = default;

    std::string m_bytes;
    FT_Face m_face = nullptr;
    float m_size = 0;
};

}  // namespace engine
