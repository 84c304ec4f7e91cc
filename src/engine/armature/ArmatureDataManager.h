#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/RefPtr.h"

namespace engine {

struct ArmatureData;

// Armature files and the data they define. The file loaded last answers for a name; removing it uncovers
// the one before. Look-ups are safe from worker threads.
class ArmatureDataManager {
public:
    static ArmatureDataManager& instance();

    // Cheap when loaded already, but makes the file's names current again.
    bool addFile(const std::string& file);
    // `progress(finished, total)` once for each file, on the main thread, in later turns; `kept` is
    // retained until the last one.
    void addFilesAsync(const std::vector<std::string>& files, std::function<void(int, int)> progress,
                       Ref* kept = nullptr);
    // Live armatures keep their data. An unknown file is no error.
    void removeFile(const std::string& file);
    bool isLoaded(const std::string& file) const;
    // By the armature's name; null when unknown.
    std::shared_ptr<const ArmatureData> getData(const std::string& name) const;
    void clear();

private:
    ArmatureDataManager();
    ~ArmatureDataManager();
    struct Impl;
    std::unique_ptr<Impl> m_impl;
};

}  // namespace engine
