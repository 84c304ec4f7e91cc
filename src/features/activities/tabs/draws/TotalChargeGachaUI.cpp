#include "features/activities/tabs/draws/TotalChargeGachaUI.h"

#include "battle/ui/overlay/OverlapHint.h"
#include "core/base/FindRecord.h"
#include "core/layout/NodeHelpers.h"
#include "core/widgets/ButtonBinding.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "features/activities/window/ActivityWidgets.h"
#include "player/items/ItemBoxWithText.h"
#include "player/items/RewardList.h"
#include "server/functions/WebServersOffers.h"

namespace Orvanta {

namespace {

constexpr int kEggs = 3;
constexpr float kGrowSeconds = 0.33f;

std::string nameOf(int egg) {
    return "w" + std::to_string(egg + 1);
}

}  // namespace

bool TotalChargeGachaUI::init() {
    const bool isBuilt =
        initWithLayout("UI/ActivityUI/TotalChargeGachaLayer.csb",
                       {
                           bind("icon-node", m_iconNode),
                           bind("get-bwl", m_getButton),
                           labelledButton("get-bwl", "GetReward", ButtonWithLabel::ColorType::gold,
                                          [this] { onBtnClicked(); }),
                           showIf("get-bwl", false),
                           showIf("icon-node", false),
                           onTap("close-btn",
                                 [this] {
                                     if (isOnTop()) closeWindowAtOnce();
                                 }),
                       });
    if (!isBuilt) return false;
    for (int egg = 0; egg < kEggs; ++egg)
        bindChildren(m_rootNode, {onTap(nameOf(egg), [this, egg] { onFuwaClicked(egg); })});
    setInOutMode(InOutType::Fade, 0.14f);
    return true;
}

void TotalChargeGachaUI::onFuwaClicked(int egg) {
    WebServersOffers::chargeActivityGacha({}, [window = RefPtr(this), egg](bool isOk, const ValueMap& reply) {
        if (!isOk) return;
        const Value* gold = findRecord(reply, "get_gold");
        window->m_goldWon = gold ? gold->asInt() : 0;
        window->onGachaSuccess(egg);
    });
}

void TotalChargeGachaUI::onGachaSuccess(int egg) {
    using namespace actions;
    if (m_successCallback) m_successCallback();
    if (!isRunning()) return;
    const ChildBinder children(m_rootNode);
    for (int other = 0; other < kEggs; ++other) touchableIf(nameOf(other), false)(children);
    showGoldAt(children.g<Node*>(nameOf(egg))->getPosition());
    children.g<Armature*>(nameOf(egg) + "/arm")->getAnimation()->play("Open");
    setAllCOE(m_getButton);
    m_getButton->setVisible(true);
    m_getButton->setOpacity(0);
    m_getButton->runAction(sequence({delay(1), fadeIn(kGrowSeconds)}));
}

void TotalChargeGachaUI::showGoldAt(const Vec2& place) {
    showItemInBox(*ChildBinder(m_iconNode).g<ItemBoxWithText*>("icon"), "Gold_Coin", m_goldWon);
    m_iconNode->runAction(actions::scaleTo(kGrowSeconds, m_iconNode->getScaleX()));
    m_iconNode->setScale(0.1f);
    m_iconNode->setPosition(place);
    m_iconNode->setVisible(true);
}

void TotalChargeGachaUI::onBtnClicked() {
    if (!isOnTop()) return;
    OverlapHint::showGetGold("", m_goldWon);
    closeWindowAtOnce();
}

}  // namespace Orvanta
