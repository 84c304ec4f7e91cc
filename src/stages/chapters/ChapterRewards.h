#pragma once

#include <string>
#include <vector>

namespace Orvanta {

class GuideHelper;

// With their sound, and for the analytics services.
void reportChapterRewards(const std::vector<std::string>& rewards);

// The track of what whole chapters give: four rewards above a bar that fills stage by stage.
class ChapterRewards {
public:
    // The guide is the scene's, which also owns this.
    ChapterRewards(Node& panel, GuideHelper& guide) : m_panel(panel), m_guide(guide) {}

    // How full the bar is, from 0 to 100, after so many stages. Each of the chapters has a quarter of it.
    static float percentOf(int progress, const std::vector<int>& chapters);

    void refreshTotalChapRewards();

private:
    // Slots count from 2.
    void showSlot(int slot, int chapter, int progress);
    void claim(int chapter);
    void onClaimChapterRewardsSuccess(int chapter, bool isHard);

    Node& m_panel;
    GuideHelper& m_guide;
};

}  // namespace Orvanta
