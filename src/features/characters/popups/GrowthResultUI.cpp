#include "features/characters/popups/GrowthResultUI.h"

#include "app/platform/services/ShareHelpers.h"
#include "battle/world/drama/DramaManager.h"
#include "config/LocaleManager.h"
#include "core/audio/AudioManager.h"
#include "core/base/CallLater.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/NodeHelpers.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/director/Scheduler.h"
#include "features/characters/collection/CharFriendshipEffTipLayer.h"
#include "features/characters/growth/CharFriendshipMgr.h"
#include "player/notices/RecordNotices.h"

namespace Orvanta {

namespace {

// These windows have no board of their own.
constexpr float kMaskOpacity = 240;
constexpr float kRevealTime = 0.1f;
constexpr float kNumbersDelay = 0.3f;
constexpr float kButtonsDelay = 0.5f;

}  // namespace

void GrowthResultUI::registerNeedToGuideNode() {
    m_parentGuideHelper->registerNodeToGuideMap(m_returnBtn, "guide_recruitConfirm", "recruitConfirmBtn");
}

bool GrowthResultUI::initWithResultLayout(const std::string& file,
                                          const std::vector<ChildBinding>& children) {
    if (!initWithLayout(file,
                        {bind("ReturnBtn", m_returnBtn), bind("ShareBtn", m_shareBtn),
                         onTap("ReturnBtn", [this] { confirm(); }), onTap("ShareBtn", [this] { share(); })}))
        return false;
    bindChildren(m_rootNode, children);
    m_returnBtn->setColorType(ButtonWithLabel::ColorType::gold);
    m_returnBtn->setBtnLabelString(localized("Confirm"));
    m_shareBtn->setColorType(ButtonWithLabel::ColorType::green);
    m_shareBtn->setBtnLabelString(localized("Share"));
    AudioManager::getInstance()->playSoundEffectOnce("policySpecial", true);
    m_maskOpacity = kMaskOpacity;
    setInOutMode(InOutType::Fade, 0.14f);
    return true;
}

void GrowthResultUI::showWhatFollows() {
    showVisibleBattlePointChangeEffect(true);
}

void GrowthResultUI::announceFriendships() {
    const bool announces = !DramaManager::getGlobalDramaManager()->isPlayingGuideDrama();
    if (CharFriendshipMgr::getInstance()->checkNewFriendship(announces))
        CharFriendshipEffTipLayer::persentUnshowActivedSet();
    else
        showVisibleBattlePointChangeEffect(true);
}

void GrowthResultUI::hideAllBut(Node& title) {
    setAllCOE(m_rootNode);
    for (Node* child : m_rootNode->getChildren()) child->setOpacity(child == &title ? 255 : 0);
}

void GrowthResultUI::revealPowerAt(float seconds, int before, int after) {
    Node* caption = nullptr;
    OrvantaRichLabel* numbers = nullptr;
    Armature* flash = nullptr;
    bindChildren(m_rootNode,
                 {bind("prop-pre-icon", caption), bind("prop-richlabel", numbers), bind("flash-arm", flash)});
    numbers->setString(createStringFromFormat(
        "[]%d [] [picture=UI/Common/UI_arrows.png] [fontColor=255#255#0]%d", before, after));
    setAllCOE(numbers);
    runAfter(*this, seconds, [caption, flash] {
        reveal(*caption);
        flash->runAction(actions::fadeIn(0.01f));
        flash->getAnimation()->playWithIndex(0);
    });
    runAfter(*this, seconds + kNumbersDelay, [numbers] { reveal(*numbers); });
    runAfter(*this, seconds + kButtonsDelay, [this] { revealButtons(); });
}

void GrowthResultUI::revealButtons() {
    reveal(*m_shareBtn);
    reveal(*m_returnBtn);
}

void GrowthResultUI::reveal(Node& node) {
    node.runAction(actions::fadeIn(kRevealTime));
}

void GrowthResultUI::confirm() {
    if (!isOnTop()) return;
    finishGuideStep();
    close();
}

// The picture is taken while this frame is drawn.
void GrowthResultUI::share() {
    if (!isOnTop()) return;
    shareScreenToFriend();
    scheduler().runOnMainThread([self = RefPtr<GrowthResultUI>(this)] {
        if (self->isOnTop()) self->close();
    });
}

void GrowthResultUI::close() {
    closeWindow();
    showWhatFollows();
}

void showGrowthResult(GrowthResultUI* window, GuideHelper* guide) {
    if (window) showWindow(window)->attachToGuideParent(guide);
}

}  // namespace Orvanta
