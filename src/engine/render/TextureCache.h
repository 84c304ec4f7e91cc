#pragma once

#include <functional>
#include <memory>
#include <string>

namespace engine {

class Image;
class Texture;

// Textures by file name.
class TextureCache {
public:
    static TextureCache& instance();

    // Loads now, once; null when missing.
    Texture* addImage(const std::string& file);
    // Exactly one completion for each call, on the main thread, in a later turn; null when the file is
    // missing or broken.
    void addImageAsync(const std::string& file, std::function<void(Texture*)> done);
    // Makes and keeps a texture of a decoded picture.
    Texture* addImage(const Image& image, const std::string& key);
    // Null when not loaded.
    Texture* get(const std::string& key) const;
    void remove(const std::string& key);
    // At the end of the frame: drops what only the cache holds, but spares each asynchronously loaded
    // texture the first time.
    void removeUnused();

    // The director's end-of-frame step.
    void purge();
    void clear();

private:
    TextureCache();
    ~TextureCache();
    struct Impl;
    std::unique_ptr<Impl> m_impl;
};

}  // namespace engine
