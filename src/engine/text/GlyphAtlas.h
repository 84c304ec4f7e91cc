#pragma once

#include <vector>

#include "engine/base/Geometry.h"
#include "engine/base/RefPtr.h"
#include "engine/render/Texture.h"

namespace engine {

// The pictures of all letters drawn so far, packed into a few large textures that all fonts share, so that
// neighbouring texts are drawn in one call.
class GlyphAtlas {
public:
    struct Place {
        RefPtr<Texture> texture;
        Vec2 uvTopLeft, uvBottomRight;
    };

    static GlyphAtlas& instance();

    // Rows of coverage from the top.
    Place add(int width, int height, const unsigned char* coverage, int pitch);
    // Changes when the places given out before are void: the atlas was full and began anew.
    unsigned getGeneration() const { return m_generation; }
    void clear();

private:
    void beginPage();

    std::vector<RefPtr<Texture>> m_pages;
    // The letters of the last page, which its texture keeps for another graphics context.
    std::shared_ptr<std::vector<unsigned char>> m_coverage;
    int m_x = 0, m_y = 0, m_rowHeight = 0;
    unsigned m_generation = 1;
};

}  // namespace engine
