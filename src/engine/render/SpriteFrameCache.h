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
    // Live sprites keep removed frames.
    void removeSheet(const std::string& listFile);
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
    std::unique_ptr<Impl> m_impl;
};

}  // namespace engine
