#pragma once

#include <functional>

#include "stages/prefight/StageVisit.h"

namespace Orvanta {

class OrvantaRichLabel;

// How often the stage of the window may still be entered today, and the gold that buys a new count.
class StageEntries {
public:
    static constexpr int kUnknown = -1;

    // The window owns this; replies hold it.
    StageEntries(Node& window, Node& layout);

    // Asks the server about this stage; what it says of the one before no longer counts.
    void ask(const StageVisit& visit);
    int getLeft() const { return m_left; }
    // Goes on with an entry that is left, and otherwise offers a reset. What the server hasn't told yet is
    // asked for first.
    void useOneLeft(const std::function<void()>& goOn);
    void use(int count);
    // The same for a free team fight, or a ticket for one.
    void useTeamEntry(const std::function<void()>& goOn, const std::function<void()>& offerTicket);
    void showTeamEntries();

private:
    // `goOn` is for who still waits at the same stage, and runs once, however often the player has tapped.
    void fetch(const std::function<void()>& goOn);
    void offerReset();
    void reset(int cost);
    void take(const StageVisit& visit, int left, int freeTeamEntries);
    void showCounts();

    Node& m_window;
    OrvantaRichLabel* m_entriesLabel = nullptr;
    OrvantaRichLabel* m_resetsLabel = nullptr;
    OrvantaRichLabel* m_teamLabel = nullptr;
    StageVisit m_visit;
    int m_left = kUnknown;
    int m_freeTeamEntries = kUnknown;
    std::function<void()> m_goOn;
};

}  // namespace Orvanta
