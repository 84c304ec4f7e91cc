#pragma once

#include <set>
#include <string>

namespace Orvanta {

class SeparateRuns;

// Shows that the game bears any layout that is missing or lacks a child. Where one is about to be built for
// the first time, the journey also goes on without it, and without one of its children after the other, each
// time in a process of its own. There the player may see nonsense or get no further, but the game must not
// crash.
class MissingChildren {
public:
    // A process begins without the game's other threads: `endThreads` lets them finish, and joins them.
    explicit MissingChildren(void (*endThreads)()) : m_endThreads(endThreads) {}
    ~MissingChildren() { end(); }

    // With JOURNEY_MISSING_CHILDREN=FOLDER, which is shared by many journeys: none tries again what stands
    // there.
    void beginWhenAsked();
    void begin();
    // Also ends a process that is not the journey's own.
    void end();
    void countFrame();

private:
    void tryLayout(const std::string& file);
    bool isNew(const std::string& name);
    // Answers whether this is the new process. It ends after some frames, or crashes.
    bool split(SeparateRuns& runs, const std::string& name);

    void (*m_endThreads)();
    bool m_isSplitOff = false;
    int m_framesLeft = 0;
    std::set<std::string> m_tried;
    std::string m_folder;
};

}  // namespace Orvanta
