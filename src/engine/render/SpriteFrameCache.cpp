#include "engine/render/SpriteFrameCache.h"

#include <shared_mutex>
#include <unordered_map>

#include "engine/base/Log.h"
#include "engine/base/Missing.h"
#include "engine/base/Numbers.h"
#include "engine/io/FileUtils.h"
#include "engine/render/SpriteFrame.h"
#include "engine/render/TextureCache.h"

namespace engine {
namespace {

using Frames = std::unordered_map<std::string, RefPtr<SpriteFrame>>;

// Lists name their picture by its full name, or beside themselves.
std::string pictureOf(const std::string& listFile, const std::string& picture) {
    const std::string beside = listFile.substr(0, listFile.rfind('/') + 1) + picture;
    return FileUtils::instance().fileExists(beside) ? beside : picture;
}

// False when it isn't "x,y,w,h".
bool readRect(const std::string& text, Rect& rect) {
    return readNumbers(text.c_str(), {&rect.origin.x, &rect.origin.y, &rect.size.width, &rect.size.height}) ==
           4;
}

Frames readSheet(const std::string& listFile, const std::string& pictureFile) {
    ValueMap list = FileUtils::instance().readValueMap(listFile);
    Texture* texture = TextureCache::instance().addImage(
        pictureFile.empty() ? pictureOf(listFile, list["picture"].asString()) : pictureFile);
    if (!texture) return {};

    Frames frames;
    for (const auto& [name, value] : list["frames"].asMap()) {
        Rect rect;
        if (readRect(value.asString(), rect))
            frames[name] = SpriteFrame::create(texture, rect);
        else
            log(listFile + ": unreadable frame " + name);
    }
    return frames;
}

}  // namespace

struct SpriteFrameCache::Impl {
    struct Sheet {
        Frames frames;
        int users = 0;  // loaded files that name it
        bool addedByItself = false;
    };

    mutable std::shared_mutex lock;
    Frames frames;
    std::unordered_map<std::string, Sheet> sheets;
};

SpriteFrameCache& SpriteFrameCache::instance() {
    static auto* cache = new SpriteFrameCache;  // its textures must not outlive the graphics context at exit
    return *cache;
}

SpriteFrameCache::SpriteFrameCache() : m_impl(std::make_unique<Impl>()) {}
SpriteFrameCache::~SpriteFrameCache() = default;

bool SpriteFrameCache::load(const std::string& listFile, const std::string& pictureFile) {
    if (!hasSheet(listFile)) {
        Frames frames = readSheet(listFile, pictureFile);
        if (frames.empty()) {
            reportMissing("No sprite sheet: " + listFile);
            return false;
        }
        const std::unique_lock guard(m_impl->lock);
        m_impl->sheets[listFile].frames = std::move(frames);
    }
    const std::unique_lock guard(m_impl->lock);
    for (const auto& [name, frame] : m_impl->sheets[listFile].frames) m_impl->frames[name] = frame;
    return true;
}

bool SpriteFrameCache::addSheet(const std::string& listFile, const std::string& pictureFile) {
    if (!load(listFile, pictureFile)) return false;
    m_impl->sheets[listFile].addedByItself = true;
    return true;
}

bool SpriteFrameCache::retainSheet(const std::string& listFile, const std::string& pictureFile) {
    if (!load(listFile, pictureFile)) return false;
    ++m_impl->sheets[listFile].users;
    return true;
}

void SpriteFrameCache::releaseSheet(const std::string& listFile) {
    const auto sheet = m_impl->sheets.find(listFile);
    if (sheet == m_impl->sheets.end() || sheet->second.users == 0) return;
    if (--sheet->second.users == 0 && !sheet->second.addedByItself) removeSheet(listFile);
}

bool SpriteFrameCache::hasSheet(const std::string& listFile) const {
    const std::shared_lock guard(m_impl->lock);
    return m_impl->sheets.contains(listFile);
}

void SpriteFrameCache::removeSheet(const std::string& listFile) {
    const std::unique_lock guard(m_impl->lock);
    const auto sheet = m_impl->sheets.find(listFile);
    if (sheet == m_impl->sheets.end()) return;
    const Frames removed = std::move(sheet->second.frames);
    m_impl->sheets.erase(sheet);
    for (const auto& [name, frame] : removed) {
        const auto current = m_impl->frames.find(name);
        if (current == m_impl->frames.end() || current->second != frame) continue;
        m_impl->frames.erase(current);
        for (const auto& [otherList, other] : m_impl->sheets)
            if (const auto below = other.frames.find(name); below != other.frames.end())
                m_impl->frames[name] = below->second;
    }
}

void SpriteFrameCache::addFrame(SpriteFrame* frame, const std::string& name) {
    const std::unique_lock guard(m_impl->lock);
    m_impl->frames[name] = frame;
}

void SpriteFrameCache::removeFrame(const std::string& name) {
    const std::unique_lock guard(m_impl->lock);
    m_impl->frames.erase(name);
}

SpriteFrame* SpriteFrameCache::getFrame(const std::string& name) const {
    const std::shared_lock guard(m_impl->lock);
    const auto found = m_impl->frames.find(name);
    return found == m_impl->frames.end() ? nullptr : found->second.get();
}

bool SpriteFrameCache::hasFrame(const std::string& name) const {
    const std::shared_lock guard(m_impl->lock);
    return m_impl->frames.contains(name);
}

void SpriteFrameCache::clear() {
    const std::unique_lock guard(m_impl->lock);
    m_impl->frames.clear();
    m_impl->sheets.clear();
}

}  // namespace engine
