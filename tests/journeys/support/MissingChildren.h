#pragma once

#include <set>
#include <string>

namespace Orvanta {

// Shows that the game bears any layout that lacks a child. Twice in a second a scout plays on to see which
// layouts come next; then the journey also goes on without one of their children after the other, each time
// in a process of its own. There the player may see nonsense or get no further, but the game must not crash.
class MissingChildren {
public:
    // A process begins without the game's other threads: `waitForThreads` lets them finish.
    explicit MissingChildren(void (*waitForThreads)()) : m_waitForThreads(waitForThreads) {}
    ~MissingChildren() { end(); }

    // With JOURNEY_MISSING_CHILDREN=FOLDER, which is shared by many journeys: none tries again what stands
    // there.
    void beginWhenAsked();
    void begin() { m_isOn = true; }
    // Also ends a process that is not the journey's own.
    void end();
    void countFrame();

private:
    // Answers whether this is the new process. It ends after so many frames, or crashes.
    bool split(int frames, const std::string& name);
    void lookAhead();
    bool isNew(const std::string& name);

    void (*m_waitForThreads)();
    bool m_isOn = false;
    bool m_isSplitOff = false;
    int m_framesLeft = 0;
    std::set<std::string> m_tried;
    std::string m_folder;
};

}  // namespace Orvanta
