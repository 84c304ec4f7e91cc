#pragma once

#include <mutex>
#include <string>
#include <unordered_map>

#include "core/base/Singleton.h"
#include "record/json/Json.h"

namespace Orvanta {

// Texts that the server delivers in place of packaged files. Any thread.
class OnlineFileCache : public Singleton<OnlineFileCache> {
public:
    // The delivered text; when there is none, the packaged file or nothing.
    std::string getFileData(const std::string& path, bool fromDisk) const;
    void appendFileData(const std::string& path, const std::string& text);
    // Takes over the files that the online configuration brings; others stay.
    void loadFixedFiles(const JsonValue& config);
    // Delivered, even empty, or packaged.
    bool isFileExist(const std::string& path) const;

private:
    mutable std::mutex m_lock;
    std::unordered_map<std::string, std::string> m_texts;
};

}  // namespace Orvanta
