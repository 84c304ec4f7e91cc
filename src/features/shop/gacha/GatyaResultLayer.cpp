#include "features/shop/gacha/GatyaResultLayer.h"

#include "app/platform/services/ShareMgr.h"
#include "battle/world/drama/DramaManager.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/widgets/TurningLight.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "features/characters/collection/CharFriendshipEffTipLayer.h"
#include "features/characters/growth/CharFriendshipMgr.h"
#include "features/shop/gacha/GachaCards.h"
#include "player/items/ItemBoxWithText.h"
#include "player/money/showCost.h"
#include "player/notices/RecordNotices.h"
#include "player/notices/RecordViews.h"
#include "town/navigation/TownNavigators.h"

namespace Orvanta {

namespace {

const FollowsRecord<GatyaResultLayer> kStays([](GatyaResultLayer&) {});

constexpr Vec2 kMiddle{kDesignSize.width / 2, kDesignSize.height / 2};
constexpr float kSeedScale = 0.01f;
constexpr float kGrowTime = 0.2f;
constexpr int kCardsInRow = 5;
constexpr float kUpperRow = 75, kLowerRow = -70;
constexpr int kPowerCheckTag = 11345;
constexpr char kConfirmWidget[] = "gatyaResultConfirm";

// The two lines of a long name end above the row below.
void fitNameBetweenRows(ItemBoxWithText& box) {
    constexpr float kFrame = 108;
    constexpr float kRoom = kUpperRow - kLowerRow - kFrame;
    Node& name = *box.getNameLabel();
    const float excess = name.getBoundingBox().size.height - kRoom;
    if (excess > 0) name.setPositionY(name.getPositionY() + excess);
}

}  // namespace

bool GatyaResultLayer::init() {
    ButtonWithLabel* shareBtn = nullptr;
    // The layout's names of the two buttons are crossed.
    const bool isBuilt = initWithLayout("UI/GatyaUI/GatyaResultLayer.csb",
                                        {
                                            bind("AgainBtn", m_confirmBtn),
                                            bind("ReturnBtn", m_againBtn),
                                            bind("ShareBtn", shareBtn),
                                            bindOptional("buyTenText2", m_mustGetLabel),
                                            onTap("AgainBtn", [this] { confirm(); }),
                                            onTap("ReturnBtn", [this] { drawAgain(); }),
                                            onTap("ShareBtn", [] { ShareMgr::getInstance()->shareGacha(); }),
                                        });
    if (!isBuilt) return false;
    m_confirmBtn->setBtnLabelString(localized("Return"));
    m_againBtn->setColorType(ButtonWithLabel::ColorType::gold);
    showGetFragmentBtn(false, false);
    setMustGetText("");
    shareBtn->setBtnLabelString(localized("Share"));
    shareBtn->setColorType(ButtonWithLabel::ColorType::green);
    shareBtn->setVisible(ShareMgr::isEnabled());

    audio_utils::playUISound("gacha_pay");
    setInOutMode(InOutType::Fade, 0.14f);
    return true;
}

void GatyaResultLayer::checkPowerLater(Node& host, float seconds) {
    host.stopActionByTag(kPowerCheckTag);
    Action* check = actions::sequence(
        {actions::delay(seconds), actions::call([] { showVisibleBattlePointChangeEffect(true); })});
    check->setTag(kPowerCheckTag);
    host.runAction(check);
}

void GatyaResultLayer::_layoutCardNode(const GachaCard& card, const std::string& text) {
    const Vec2 position = kMiddle + Vec2(0, 50);
    card.node->setPosition(position);
    card.node->setScale(kSeedScale);
    card.node->runAction(actions::scaleTo(kGrowTime, 1));
    addChild(card.node, 1);
    _showCardLightByRarity(position, card.rarity);
    if (!text.empty()) addText(text, 100);
}

void GatyaResultLayer::_layoutCardNodeMore(const GachaCard& card) {
    const int index = m_placedCardCount++;
    const bool isUpper = index < kCardsInRow;
    const Vec2 position(290 + 150 * (isUpper ? index : index - kCardsInRow),
                        kMiddle.y + (isUpper ? kUpperRow : kLowerRow));
    const auto shine = [this, position, rarity = card.rarity] { _showCardLightByRarity(position, rarity); };
    fitNameBetweenRows(*ChildBinder(card.node).g<ItemBoxWithText*>("ItemBoxNode"));
    card.node->setPosition(position);
    card.node->setScale(kSeedScale);
    card.node->runAction(actions::sequence(
        {actions::delay(kCardInterval * index), actions::scaleTo(kGrowTime, 1), actions::call(shine)}));
    addChild(card.node, 1);
}

void GatyaResultLayer::showProgressText(const std::string& text) {
    addText(text, 60);
}

void GatyaResultLayer::setMustGetText(const std::string& text) {
    if (m_mustGetLabel) m_mustGetLabel->setString(text);
}

void GatyaResultLayer::offerAgain(CoinType coin, int price, const std::function<void()>& draw) {
    m_againCallback = draw;
    if (price > 0 && !m_showFragmentBtn) showCost(*m_againBtn, localized("Once Again"), coin, price);
}

void GatyaResultLayer::showGetFragmentBtn(bool show, bool upgrade) {
    m_showFragmentBtn = show;
    m_againBtn->stopAllActions();
    m_againBtn->setScale(1);
    if (!show) return m_againBtn->setBtnLabelString(localized("Once Again"));
    m_againBtn->setBtnLabelString(
        localized(upgrade ? "id_go_upgradeStar_fragment" : "id_go_complete_fragment"));
    m_againBtn->runAction(
        actions::repeatForever(actions::sequence({actions::scaleTo(0.2f, 1.2f), actions::scaleTo(0.2f, 1)})));
}

void GatyaResultLayer::registerNeedToGuideNode() {
    if (m_parentGuideHelper)
        m_parentGuideHelper->registerNodeToGuideMap(m_confirmBtn, "guide_gatyaResultConfirm", kConfirmWidget);
}

void GatyaResultLayer::_showCardLightByRarity(const Vec2& position, int rarity) {
    if (rarity < 60) return;
    Node* light = createTurningLight(getFrameLightFile(rarity < 80 ? 4 : 5), kCalmLight);
    if (!light) return;
    light->setPosition(position);
    addChild(light, 0, "light");
}

void GatyaResultLayer::addText(const std::string& text, float belowMiddle) {
    OrvantaRichLabel* label = TTFLabelHelper::createRichLabel("", 25, 800);
    label->setDefaultOutLineSize(2);
    label->setString(text);
    label->setPosition(kMiddle - Vec2(0, belowMiddle));
    addChild(label, 1);
}

bool GatyaResultLayer::closeThen(const std::function<void()>& callback) {
    if (!isOnTop() && !DramaManager::getGlobalDramaManager()->isDramaPlaying()) return false;
    // A drama lets the tap through under another window, but no second tap while this one leaves.
    if (std::ranges::find(s_waitingStack, this, &RefPtr<ModuleUI>::get) == s_waitingStack.end()) return false;
    closeWindow();
    if (callback) callback();
    return true;
}

void GatyaResultLayer::confirm() {
    if (!closeThen(m_confirmCallback)) return;
    if (m_parentGuideHelper && m_parentGuideHelper->m_guideFinishCallback) {
        finishGuideStep();
        m_parentGuideHelper->removeNodeFromGuideMap(kConfirmWidget);
    }
    const bool announces = !DramaManager::getGlobalDramaManager()->isPlayingGuideDrama();
    CharFriendshipMgr::getInstance()->checkNewFriendship(announces);
    if (announces) CharFriendshipEffTipLayer::persentUnshowActivedSet();
}

void GatyaResultLayer::drawAgain() {
    if (m_showFragmentBtn) return TownNavigators::jumpToThisSceneAndShowEntHandBookUI();
    closeThen(m_againCallback);
}

}  // namespace Orvanta
