#pragma once

#include <optional>
#include <set>

#include "journeys/deeds/Doer.h"

namespace Orvanta {

// What a finger does right after a tap, before the player has seen what that one did.
enum class Haste {
    none,
    // The same tap once more, as soon as this.
    sameFrame,
    nextFrame,
    soon,
    // A way out of the window, or all else that can be touched in it.
    leave,
    others,
};

// Does deeds with such a hand, and reads what the game says to it.
class HastyDoer : public Doer {
public:
    void followHastily(const std::vector<Step>& steps, Haste haste);
    // What the server refused since then, and what notices and alerts told but the deed's success.
    const std::set<std::string>& getRefusals() const { return m_refusals; }

    void nextFrame() override;
    void onReply(const std::string& function, const std::string& code) override;

private:
    // Down and up within one frame.
    static void tapInPassing(const Vec2& point);
    void hurry(const Vec2& point);
    void readTexts();
    void tapSpots(const Vec2& point, bool isLeaving);

    Haste m_haste = Haste::none;
    // In this frame.
    std::optional<Vec2> m_liftedAt;
    std::vector<Spot> m_spots;
    std::set<std::string> m_refusals;
    RefPtr<ModuleUI> m_firstWindow;
    bool m_isReading = false;
};

}  // namespace Orvanta
