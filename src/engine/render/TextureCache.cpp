#include "engine/render/TextureCache.h"

#include <unordered_map>

#include "engine/base/Missing.h"
#include "engine/base/RefPtr.h"
#include "engine/director/Director.h"
#include "engine/io/AsyncLoader.h"
#include "engine/io/FileUtils.h"
#include "engine/render/Image.h"
#include "engine/render/Renderer.h"
#include "engine/render/Texture.h"

namespace engine {
namespace {

Image::Extent neededExtent() {
    return Texture::areDrawn() ? Image::Extent::whole : Image::Extent::size;
}

std::shared_ptr<Image> decodeFile(const std::string& file, Image::Extent extent) {
    auto image = std::make_shared<Image>();
    return image->decode(FileUtils::instance().readFile(file), extent) ? image : nullptr;
}

}  // namespace

struct TextureCache::Impl {
    struct Entry {
        RefPtr<Texture> texture;
        bool spared = false;  // loaded ahead of its first use: stays at the next removal of unused ones
    };
    std::unordered_map<std::string, Entry> entries;
    std::unordered_map<std::string, int> loading;
    bool removalWanted = false;

    // Later requests for a file that is on its way only wait for their turn.
    bool startLoading(const std::string& file) { return ++loading[file] == 1 && !entries.contains(file); }
    void endLoading(const std::string& file) {
        const auto found = loading.find(file);
        if (found != loading.end() && --found->second == 0) loading.erase(found);
    }
};

TextureCache& TextureCache::instance() {
    static auto* cache = new TextureCache;  // its textures must not outlive the graphics context at exit
    return *cache;
}

TextureCache::TextureCache() : m_impl(std::make_unique<Impl>()) {}
TextureCache::~TextureCache() = default;

Texture* TextureCache::addImage(const std::string& file) {
    if (Texture* known = get(file)) return known;
    const auto image = decodeFile(file, neededExtent());
    if (!image) reportMissing("No picture: " + file);
    return image ? addImage(*image, file) : nullptr;
}

Texture* TextureCache::addImage(const Image& image, const std::string& key) {
    Texture* texture = Texture::create(image, [key] { return decodeFile(key, Image::Extent::whole); });
    m_impl->entries[key] = {texture};
    return texture;
}

void TextureCache::addImageAsync(const std::string& file, std::function<void(Texture*)> done) {
    const bool decodes = m_impl->startLoading(file);
    AsyncLoader::Work work;
    if (decodes) work = [file, extent = neededExtent()] { return decodeFile(file, extent); };
    AsyncLoader::instance().load(work, [this, file, decodes, done = std::move(done)](const auto& result) {
        m_impl->endLoading(file);
        RefPtr<Texture> texture = get(file);
        if (!texture && result) texture = addImage(*static_cast<const Image*>(result.get()), file);
        if (!texture && !decodes) texture = addImage(file);
        if (texture)
            m_impl->entries[file].spared = true;
        else
            reportMissing("No picture: " + file);
        if (done) done(texture);
    });
}

Texture* TextureCache::get(const std::string& key) const {
    const auto found = m_impl->entries.find(key);
    return found == m_impl->entries.end() ? nullptr : found->second.texture.get();
}

void TextureCache::remove(const std::string& key) {
    m_impl->entries.erase(key);
}

void TextureCache::removeUnused() {
    m_impl->removalWanted = true;
}

void TextureCache::purge() {
    if (!m_impl->removalWanted) return;
    m_impl->removalWanted = false;
    for (auto entry = m_impl->entries.begin(); entry != m_impl->entries.end();) {
        auto& [texture, spared] = entry->second;
        const bool unused = texture->getReferenceCount() == 1 && !std::exchange(spared, false);
        entry = unused ? m_impl->entries.erase(entry) : std::next(entry);
    }
}

void TextureCache::clear() {
    m_impl->entries.clear();
    m_impl->loading.clear();
    m_impl->removalWanted = false;
}

}  // namespace engine
