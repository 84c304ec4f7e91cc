/*
 * Shows one achievement with its texts, up to four rewards and a get button. The mission is read
 * only during init and no pointer to it is kept. The layer claims nothing itself: a tap on the
 * button closes the window and then tells m_onGet, whose owner does the rest.
 */
#include "features/activities/missions/achievements/AchievementConfirmLayer.h"

#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/layout/Places.h"
#include "core/widgets/ButtonBinding.h"
#include "engine/ui/Button.h"
#include "player/items/ItemBoxWithText.h"
#include "player/items/RewardList.h"
#include "record/types/Mission.h"

namespace Orvanta {

bool AchievementConfirmLayer::init(Mission* mission) {
    const LabelLook title{.fontSize = 26, .color = {255, 255, 0}, .outline = 3, .anchor = {1, 0.5f}};
    const LabelLook text{.fontSize = 26, .outline = 3, .anchor = {0, 0.5f}, .position = {10, 0}};
    if (!initWithLayout("UI/AchievementUI/AchievementConfirmLayer.csb",
                        {
                            bind("getBtn", m_getBtn),
                            sizeButtonText("getBtn", 40),
                            onTap("getBtn", [this] { get(); }),
                            onTap("closeBtn", [this] { closeIfOnTop(); }),
                            showTextIn("achTitleNode", mission->getTitle() + ":", title),
                            showRichTextIn("achTitleNode", mission->getDesc(), text),
                            showTextIn("achRewardNode", localized("LC_CAN_GET_BELOW_REWARDS_TEXT"),
                                       {.fontSize = 20, .color = {60, 255, 0}}),
                        }))
        return false;
    showGetButton(mission->isComplete() && !mission->m_isClaimed);
    showRewards(mission->rewards);
    return true;
}

void AchievementConfirmLayer::registerNeedToGuideNode() {
    registerNodeToGuideMap(m_getBtn, "guide_achGetClose", "achGetClose");
}

void AchievementConfirmLayer::showGetButton(bool canClaim) {
    m_getBtn->setBtnLabelString(localized("GetReward"));
    m_getBtn->setAvailable(canClaim);
    // init is the one caller, so the sound is heard once, as the window opens on something to
    // claim.
    if (canClaim)
        audio_utils::playUISound("gacha_pay");
    else
        m_getBtn->getButton()->loadTextureNormal("UI/Common/UI_Button.png");
}

// The slots in use are centred on the third.
void AchievementConfirmLayer::showRewards(const std::vector<std::string>& rewards) {
    constexpr int kMostRewards = 4, kMiddleSlot = 3;
    const int count = std::min(static_cast<int>(rewards.size()), kMostRewards);
    if (count == 0) return;
    const auto slot = [this](int number) {
        return ChildBinder(m_rootNode).g<Node*>("drop" + std::to_string(number));
    };
    // Worked out before the loop, which moves the slots it reads. With slots at 0, 100, 200 and
    // 300, two rewards have their centre at 50, so the shift is 150 and they stand at 150 and 250,
    // around 200.
    const float shift =
        slot(kMiddleSlot)->getPositionX() - (slot(1)->getPositionX() + slot(count)->getPositionX()) / 2;
    for (int number = 1; number <= count; ++number) {
        slot(number)->setPositionX(slot(number)->getPositionX() + shift);
        ItemBoxWithText* box = ItemBoxWithText::createFromCSB();
        // A reward that cannot be shown leaves its slot empty; the others do not close up.
        if (!box || !showAnyRewardInBox(*box, rewards[number - 1])) continue;
        box->setTouchEnabled(true);
        slot(number)->addChild(box);
    }
}

void AchievementConfirmLayer::get() {
    if (!isOnTop()) return;
    // Closing may drop the last reference to the layer, and m_onGet and the guide step are still
    // needed after it.
    const RefPtr<AchievementConfirmLayer> held(this);
    closeWindowAtOnce();
    if (m_onGet) m_onGet(true);
    finishGuideStep();
}

}  // namespace Orvanta
