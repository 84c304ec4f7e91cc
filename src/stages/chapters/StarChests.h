#pragma once

#include <array>

#include "core/base/LockClick.h"

namespace Orvanta {

class GuideHelper;
class OrvantaRichLabel;

// The stars of the current chapter, and the three chests that they open one after the other.
class StarChests {
public:
    static constexpr std::array kStarsNeeded{12, 20, 30};

    // The guide is the scene's, which also owns this.
    StarChests(Node& panel, GuideHelper& guide);

    static int countStars();
    static bool isFirstChestCanGet() { return isClaimable(0); }
    static bool hasCanGetChest();
    static bool checkHasNewStarReward();

    // `justClaimed` is a chest that springs open now, or -1.
    void refreshCurTotalStarLabel(int justClaimed = -1);

private:
    static bool isClaimed(int chest);
    static bool isClaimable(int chest) { return !isClaimed(chest) && countStars() >= kStarsNeeded[chest]; }

    void showStars();
    void showChest(int chest, bool isInFront);
    void playChest(int chest, const char* movement);
    void springOpen(int chest);
    void onChestTapped(int chest);
    void claim(int chest);

    Node& m_panel;
    GuideHelper& m_guide;
    OrvantaRichLabel* m_starLabel;
    LockClick m_tapLock;
};

}  // namespace Orvanta
