/*
 * Hands out shared fonts, looked up by file and size, by bitmap list and picture offset, or by
 * size alone for boxes. A request searches its map first and makes a font only on a miss; a failed
 * load stores no font. Vector fonts of one file share a single face, whatever their size.
 */
#include "engine/text/FontCache.h"

#include "engine/text/BitmapFont.h"
#include "engine/text/BoxFont.h"
#include "engine/text/FontFace.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/text/VectorFont.h"
#include "engine/text/findMachinesFont.h"

namespace engine {
namespace {

constexpr float kLargestSize = 512;  // sizes can come from a server's text

}  // namespace

FontCache& FontCache::instance() {
    static FontCache& cache = *new FontCache;  // outlives every label
    return cache;
}

RefPtr<Font> FontCache::getFile(const std::string& file, float size) {
    // NaN fails the comparison and becomes 0 like a negative size, which keeps it out of the map
    // key, where it would upset the ordering.
    size = size > 0 ? std::min(size, kLargestSize) : 0;
    const auto key = std::pair(file, size);
    const auto known = m_files.find(key);
    if (known != m_files.end()) return known->second;
    std::shared_ptr<FontFace>& face = m_faces[file];
    if (!face) face = FontFace::load(file);
    if (!face) return nullptr;
    return m_files[key] = adopt(new VectorFont(face, size));
}

RefPtr<Font> FontCache::getBitmap(const std::string& file, const Vec2& imageOffset) {
    const auto key = std::tuple(file, imageOffset.x, imageOffset.y);
    const auto known = m_bitmaps.find(key);
    if (known != m_bitmaps.end()) return known->second;
    const RefPtr<BitmapFont> font = BitmapFont::load(file, imageOffset);
    if (font) m_bitmaps[key] = font;
    return font;
}

RefPtr<Font> FontCache::getSystem(float size) {
    if (!m_systemFile.empty()) {
        if (const RefPtr<Font> font = getFile(m_systemFile, size)) return font;
        // Searched for once, when the set file first fails to load, and remembered from then on.
        static const std::string s_machinesFont = findMachinesFont();
        if (const RefPtr<Font> font = getFile(s_machinesFont, size)) return font;
    }
    size = size > 0 ? size : 0;
    RefPtr<Font>& boxes = m_boxes[size];
    if (!boxes) boxes = adopt(new BoxFont(size));
    return boxes;
}

void FontCache::clear() {
    m_faces.clear();
    m_files.clear();
    m_bitmaps.clear();
    m_boxes.clear();
    GlyphAtlas::instance().clear();
}

}  // namespace engine
