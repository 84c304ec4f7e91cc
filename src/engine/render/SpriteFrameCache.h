#pragma once

#include <memory>
#include <string>

namespace engine {

class SpriteFrame;

// Sprite frames by name: "section1.png" or a whole path. The last one added under a name wins. Look-ups are
// safe from worker threads while the main thread adds.
class SpriteFrameCache {
public:
    static SpriteFrameCache& instance();

    // Loads a sheet list, with the picture that it names or the given one; harmless when repeated.
    bool addSheet(const std::string& listFile, const std::string& pictureFile = "");
    bool hasSheet(const std::string& listFile) const;
    // Live sprites keep removed frames; another sheet's frames of the same names answer again.
    void removeSheet(const std::string& listFile);
    // For files that name a sheet: it loads with the first of them and goes with the last, unless it was also
    // added by itself. Each time its frames are current again.
    bool retainSheet(const std::string& listFile, const std::string& pictureFile);
    void releaseSheet(const std::string& listFile);
    void addFrame(SpriteFrame* frame, const std::string& name);
    void removeFrame(const std::string& name);
    // Null when absent. Main thread.
    SpriteFrame* getFrame(const std::string& name) const;
    // Any thread.
    bool hasFrame(const std::string& name) const;
    void clear();

private:
    SpriteFrameCache();
    ~SpriteFrameCache();
    struct Impl;
    bool load(const std::string& listFile, const std::string& pictureFile);
    std::unique_ptr<Impl> m_impl;
};

}  // namespace engine
