#include "engine/armature/ArmatureDataManager.h"

#include <shared_mutex>

#include "engine/armature/ArmatureData.h"
#include "engine/armature/ArmatureFile.h"
#include "engine/base/Census.h"
#include "engine/base/Log.h"
#include "engine/io/AsyncLoader.h"
#include "engine/io/FileUtils.h"
#include "engine/render/SpriteFrameCache.h"
#include "engine/render/TextureCache.h"

namespace engine {
namespace {

using Content = std::shared_ptr<const ArmatureFile>;

// The same file by its relative and its full name.
std::string keyOf(const std::string& file) {
    std::string path = FileUtils::instance().fullPath(file);
    return path.empty() ? file : path;
}

// One call of `addFilesAsync`.
struct Batch {
    std::function<void(int, int)> progress;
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

    auto find(const std::string& key) {
        return std::find_if(files.begin(), files.end(), [&](const File& file) { return file.key == key; });
    }

    // Null when the file isn't loaded.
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
        for (const ArmatureFile::Sheet& sheet : content->sheets)
            SpriteFrameCache::instance().retainSheet(sheet.list, sheet.picture);
        const std::unique_lock guard(lock);
        files.push_back({key, content});
        Census::armatureFiles = static_cast<int>(files.size());
    }

    bool makeCurrent(const std::string& key) {
        const Content content = take(key);
        if (!content) return false;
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
    const std::string key = keyOf(file);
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
        AsyncLoader::Work read;
        if (!isLoaded(file))
            read = [file] { return std::const_pointer_cast<ArmatureFile>(readArmatureFile(file)); };
        AsyncLoader::instance().load(read, [this, file, batch](const AsyncLoader::Result& result) {
            const auto content = std::static_pointer_cast<const ArmatureFile>(result);
            if (content)
                for (const ArmatureFile::Sheet& sheet : content->sheets)
                    if (!sheet.picture.empty())
                        TextureCache::instance().addImageAsync(sheet.picture, nullptr);
            AsyncLoader::instance().load(nullptr, [this, file, batch, content](const AsyncLoader::Result&) {
                const std::string key = keyOf(file);
                if (!m_impl->makeCurrent(key) && content) m_impl->add(key, content);
                ++batch->finished;
                if (batch->progress) batch->progress(batch->finished, batch->total);
            });
        });
    }
}

void ArmatureDataManager::removeFile(const std::string& file) {
    if (const Content removed = m_impl->take(keyOf(file))) Impl::releaseSheets(removed);
}

bool ArmatureDataManager::isLoaded(const std::string& file) const {
    const std::string key = keyOf(file);
    const std::shared_lock guard(m_impl->lock);
    return m_impl->find(key) != m_impl->files.end();
}

std::shared_ptr<const ArmatureData> ArmatureDataManager::getData(const std::string& name) const {
    const std::shared_lock guard(m_impl->lock);
    for (auto file = m_impl->files.rbegin(); file != m_impl->files.rend(); ++file)
        for (const auto& armature : file->content->armatures)
            if (armature->name == name) return armature;
    return nullptr;
}

void ArmatureDataManager::clear() {
    while (!m_impl->files.empty()) removeFile(m_impl->files.back().key);
}

}  // namespace engine
