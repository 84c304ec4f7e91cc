#pragma once

#include <map>
#include <memory>
#include <set>
#include <string>

namespace Orvanta {

struct WorldConfigInfo;

// Pictures and armature files that load in the background, are counted, and are released together. It may go
// while they still load.
class PreloadedFiles {
public:
    // A file that doesn't exist stays out.
    void addPicture(const std::string& file);
    // With the armature's name, its loose pictures can be found.
    void addArmature(const std::string& file, const std::string& armatureName = {});
    void addScenery(const WorldConfigInfo& info);

    void load();
    // After `load` is done: pictures that the named armatures show and that no sheet holds.
    void loadMissingFrames();
    // Of the last of these two. A file that fails counts as done.
    bool isLoaded() const { return m_job->isListed && m_job->done >= m_job->count; }
    float getShareLoaded() const;

    void release();

    std::set<std::string> pictures;
    std::set<std::string> armatures;
    std::map<std::string, std::string> armatureNameByFile;

private:
    struct Job {
        bool isListed = true;
        std::size_t count = 0;
        std::size_t done = 0;
    };

    std::shared_ptr<Job> m_job = std::make_shared<Job>();
    std::shared_ptr<std::set<std::string>> m_addedFrames = std::make_shared<std::set<std::string>>();
};

}  // namespace Orvanta
