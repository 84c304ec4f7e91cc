#pragma once

#include <array>

#include "features/companions/souls/ui/SoulTabController.h"

namespace engine {
class Armature;
}  // namespace engine

namespace Orvanta {

class ButtonWithLabel;
class SmallBagNode;

// The tab of summons: five lamps, and the pool of what they have brought. It is the same for all souls.
class SoulSummonTabController : public SoulTabController {
public:
    using SoulTabController::SoulTabController;

    void onStartup() override;
    void refreshUI() override;
    void onLightChanged() override;
    void onHelpDetailClicked() override;
    bool needHeadList() const override { return false; }
    bool needMainIcon() const override { return false; }

    void refreshContent();
    void refreshLight();
    void refreshLightVisible();
    void refreshBtn();
    void onLightBtnClicked();
    void onClaimBtnClicked();

private:
    void setUpLamps();

    std::array<Armature*, 5> m_lamps{};
    ButtonWithLabel* m_claimBtn = nullptr;
    ButtonWithLabel* m_lightBtn = nullptr;
    SmallBagNode* m_pool = nullptr;
    Node* m_emptyTip = nullptr;
};

}  // namespace Orvanta
