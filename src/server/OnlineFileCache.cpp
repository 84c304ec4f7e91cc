#include "server/OnlineFileCache.h"

#include "engine/io/FileUtils.h"

namespace Orvanta {

std::string OnlineFileCache::getFileData(const std::string& path, bool fromDisk) const {
    {
        const std::lock_guard guard(m_lock);
        const auto found = m_texts.find(path);
        if (found != m_texts.end() && !found->second.empty()) return found->second;
    }
    return fromDisk ? FileUtils::instance().readFile(path) : "";
}

void OnlineFileCache::appendFileData(const std::string& path, const std::string& text) {
    const std::lock_guard guard(m_lock);
    m_texts[path] = text;
}

bool OnlineFileCache::isFileExist(const std::string& path) const {
    {
        const std::lock_guard guard(m_lock);
        if (m_texts.contains(path)) return true;
    }
    return FileUtils::instance().fileExists(path);
}

}  // namespace Orvanta
