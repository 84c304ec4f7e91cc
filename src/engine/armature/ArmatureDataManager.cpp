/*
 * Keeps a list of loaded armature files in which later entries win, and finds armatures by name
 * from its back. A file is listed under a key made from its full path; its sprite sheets are
 * retained as it enters the list and released after it leaves. Loading a listed file again only
 * moves it to the end. The async way reads on a worker, requests the pictures, and lists the file
 * in a later callback. The list and the cache of keys have a lock each.
 */
#include "engine/armature/ArmatureDataManager.h"

#include <algorithm>
#include <mutex>
#include <set>
#include <shared_mutex>
#include <unordered_map>

#include "engine/armature/ArmatureData.h"
#include "engine/armature/ArmatureFile.h"
#include "engine/base/Census.h"
#include "engine/io/AsyncLoader.h"
#include "engine/io/FileUtils.h"
#include "engine/render/SpriteFrameCache.h"
#include "engine/render/TextureCache.h"

namespace engine {
namespace {

using Content = std::shared_ptr<const ArmatureFile>;

// A file that a worker has read, and the pictures that its armatures show at once.
struct Reading {
    Content content;
    std::set<std::string> pictures;
};

// Names of frames are no files.
std::set<std::string> findPictures(const ArmatureFile& file) {
    std::set<std::string> pictures;
    const auto add = [&](const std::string& name) {
        // At a first load the file's own sheets may not be in the frame cache yet; the look-up on
        // disk then drops the names of their frames.
        if (!SpriteFrameCache::instance().hasFrame(name) && FileUtils::instance().fileExists(name))
            pictures.insert(name);
    };
    for (const ArmatureFile::Sheet& sheet : file.sheets) add(sheet.picture);
    for (const auto& armature : file.armatures)
        for (const BoneInfo& bone : armature->bones)
            for (const DisplayData& display : bone.displays) add(display.pictureName);
    return pictures;
}

// One call of `addFilesAsync`.
struct Batch {
    std::function<void(int, int)> progress;
    // The pending callbacks share the batch, so this is released with the last of them, or when
    // the call returns if the list of files is empty.
    RefPtr<Ref> kept;
    int finished = 0;
    int total = 0;
};

}  // namespace

struct ArmatureDataManager::Impl {
    struct File {
        std::string key;
        Content content;
    };

    mutable std::shared_mutex lock;
    std::vector<File> files;  // the last one answers first
    std::mutex keysLock;
    std::unordered_map<std::string, std::string> keys;
    unsigned keysMadeAt = 0;

    // The same file by its relative and its full name. The disk is too slow to be asked at each hit in a
    // battle.
    std::string keyOf(const std::string& file) {
        const unsigned changes = FileUtils::instance().getChangeCount();
        const std::lock_guard guard(keysLock);
        // Stores the new count and compares the old one in one step; paths found under another
        // count are dropped.
        if (std::exchange(keysMadeAt, changes) != changes) keys.clear();
        std::string& key = keys[file];
        // An empty path can't be told from a new entry, so a file that wasn't found is looked up
        // again at each call, and its key is the name as given.
        if (key.empty()) key = FileUtils::instance().fullPath(file);
        return key.empty() ? file : key;
    }

    auto find(const std::string& key) { return std::ranges::find(files, key, &File::key); }

    // Null when the file isn't loaded.
    Content get(const std::string& key) {
        const std::shared_lock guard(lock);
        const auto found = find(key);
        return found == files.end() ? nullptr : found->content;
    }

    Content take(const std::string& key) {
        const std::unique_lock guard(lock);
        const auto found = find(key);
        if (found == files.end()) return nullptr;
        const Content content = found->content;
        files.erase(found);
        Census::armatureFiles = static_cast<int>(files.size());
        return content;
    }

    // Its armatures and frames answer from now on.
    void add(const std::string& key, const Content& content) {
        // Sheets come first, so that no look-up finds the armatures of a newly added file before
        // its sheets are retained.
        for (const ArmatureFile::Sheet& sheet : content->sheets)
            SpriteFrameCache::instance().retainSheet(sheet.list, sheet.picture);
        const std::unique_lock guard(lock);
        files.push_back({key, content});
        Census::armatureFiles = static_cast<int>(files.size());
    }

    bool makeCurrent(const std::string& key) {
        const Content content = take(key);
        if (!content) return false;
        // Adding before releasing takes a sheet's count from 1 to 2 and back to 1. The other way
        // round it would touch 0, and the sheet could be dropped in between.
        add(key, content);
        releaseSheets(content);
        return true;
    }

    static void releaseSheets(const Content& content) {
        for (const ArmatureFile::Sheet& sheet : content->sheets)
            SpriteFrameCache::instance().releaseSheet(sheet.list);
    }
};

ArmatureDataManager& ArmatureDataManager::instance() {
    static auto* manager = new ArmatureDataManager;  // worker threads may still ask it at the end
    return *manager;
}

ArmatureDataManager::ArmatureDataManager() : m_impl(std::make_unique<Impl>()) {}
ArmatureDataManager::~ArmatureDataManager() = default;

bool ArmatureDataManager::addFile(const std::string& file) {
    const std::string key = m_impl->keyOf(file);
    if (m_impl->makeCurrent(key)) return true;
    const Content content = readArmatureFile(file);
    if (content) m_impl->add(key, content);
    return content != nullptr;
}

// The worker answers in the order of the requests: when the last answer for a file comes, its pictures are
// there.
void ArmatureDataManager::addFilesAsync(const std::vector<std::string>& files,
                                        std::function<void(int, int)> progress, Ref* kept) {
    const auto batch =
        std::make_shared<Batch>(Batch{std::move(progress), kept, 0, static_cast<int>(files.size())});
    for (const std::string& file : files) {
        const auto read = [this, file] {
            const auto reading = std::make_shared<Reading>();
            // A listed file isn't parsed again; only its pictures are looked for.
            reading->content = m_impl->get(m_impl->keyOf(file));
            if (!reading->content) reading->content = readArmatureFile(file);
            if (reading->content) reading->pictures = findPictures(*reading->content);
            return reading;
        };
        AsyncLoader::instance().load(read, [this, file, batch](const AsyncLoader::Result& result) {
            const auto reading = std::static_pointer_cast<Reading>(result);
            for (const std::string& picture : reading->pictures)
                TextureCache::instance().addImageAsync(picture, nullptr);
            AsyncLoader::instance().load(nullptr, [this, file, batch, reading](const AsyncLoader::Result&) {
                const std::string key = m_impl->keyOf(file);
                // The file may have been listed since the worker read it, by `addFile` or another
                // batch; then it only becomes current. One that couldn't be read still counts as
                // finished, so three files with a broken one among them report 1, 2 and 3 of 3.
                if (!m_impl->makeCurrent(key) && reading->content) m_impl->add(key, reading->content);
                ++batch->finished;
                if (batch->progress) batch->progress(batch->finished, batch->total);
            });
        });
    }
}

void ArmatureDataManager::removeFile(const std::string& file) {
    if (const Content removed = m_impl->take(m_impl->keyOf(file))) Impl::releaseSheets(removed);
}

bool ArmatureDataManager::isLoaded(const std::string& file) const {
    return m_impl->get(m_impl->keyOf(file)) != nullptr;
}

std::shared_ptr<const ArmatureData> ArmatureDataManager::getData(const std::string& name) const {
    const std::shared_lock guard(m_impl->lock);
    // Newest file first, but within one file the first armature of that name wins. The shared
    // pointer keeps the data alive when its file is removed later.
    for (auto file = m_impl->files.rbegin(); file != m_impl->files.rend(); ++file)
        for (const auto& armature : file->content->armatures)
            if (armature->name == name) return armature;
    return nullptr;
}

void ArmatureDataManager::clear() {
    while (!m_impl->files.empty()) removeFile(m_impl->files.back().key);
    const std::lock_guard guard(m_impl->keysLock);
    m_impl->keys.clear();
}

}  // namespace engine
