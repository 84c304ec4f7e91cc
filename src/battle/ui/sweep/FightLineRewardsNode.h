#pragma once

#include "engine/ui/LayoutPanel.h"

namespace Orvanta {

class ItemBoxWithText;
class OrvantaRichLabel;

// What one round of a sweep has brought, as a line of the list.
class FightLineRewardsNode : public LayoutPanel {
public:
    static FightLineRewardsNode* create() { return createObject<FightLineRewardsNode>(); }
    bool init() override;

    // From 1; less hides the title.
    void setTitle(int round);
    // The factor is not for the experience.
    void setRewards(const std::vector<std::string>& rewards, int copper, int teamExp, int factor);

private:
    Node* m_titleNode = nullptr;
    OrvantaRichLabel* m_titleLabel = nullptr;
    std::array<ItemBoxWithText*, 6> m_boxes{};
};

}  // namespace Orvanta
