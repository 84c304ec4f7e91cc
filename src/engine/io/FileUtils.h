#pragma once

#include <atomic>
#include <map>
#include <shared_mutex>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Value.h"

namespace engine {

// The one door to files. Names are absolute, or relative to the search paths: the writable directory,
// the added paths (newest first), the package. Any thread; nothing remembers that a file was missing.
class FileUtils {
public:
    static FileUtils& instance();

    // Both are made absolute; the writable directory is created.
    void setPackagePath(const std::string& path);
    void setWritablePath(const std::string& path);
    // Ends in "/".
    std::string writablePath() const;
    std::string packagePath() const;

    // A relative path names a folder of variants that win over the package's own files.
    void addSearchPath(const std::string& path);
    void removeSearchPath(const std::string& path);

    // The whole file, zero bytes included; empty when missing, unreadable or empty.
    std::string readFile(const std::string& name) const;
    // Empty when missing.
    std::string fullPath(const std::string& name) const;
    bool fileExists(const std::string& name) const { return !fullPath(name).empty(); }
    bool directoryExists(const std::string& name) const;

    // Relative names of the following belong to the writable directory.
    bool createDirectory(const std::string& name) const;
    bool removeFile(const std::string& name) const;
    // Through a temporary file, so that a reader never sees half of it.
    bool writeFile(const std::string& name, std::string_view bytes) const;
    // By name. None takes its place before all are written.
    bool writeFiles(const std::map<std::string, std::string_view>& files) const;
    // Grows whenever a name may have come to lead to another file.
    unsigned getChangeCount() const { return m_changes; }

    // Maps of settings, kept as XML property lists; a missing or malformed file is an empty map.
    ValueMap readValueMap(const std::string& name) const;
    bool writeValueMap(const std::string& name, const ValueMap& map) const;

private:
    std::string inWritablePath(const std::string& name) const;

    mutable std::shared_mutex m_lock;
    mutable std::atomic<unsigned> m_changes = 0;
    std::string m_packagePath = "./";
    std::string m_writablePath = "./";
    std::vector<std::string> m_addedPaths;
};

}  // namespace engine
