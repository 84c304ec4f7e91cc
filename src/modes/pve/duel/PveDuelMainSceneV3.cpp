/*
 * Shows the duel ladder as a slide of boss cards and builds it anew after a reset. init binds the
 * fixed nodes of the page, then showLadder makes a fresh slide from the record's stages and
 * rewrites the number of resets left. A card's look follows from its level against the current one
 * and from what its boss has left. A tap on the card that can be fought opens the window before
 * the fight, whose callback leads back to showLadder. The page keeps nodes only; the ladder itself
 * stays in the record.
 */
#include "modes/pve/duel/PveDuelMainSceneV3.h"

#include "app/platform/analytics/PageEvents.h"
#include "config/LocaleManager.h"
#include "core/audio/SoundID.h"
#include "core/audio/audio_utils.h"
#include "core/base/ClampedNumbers.h"
#include "core/labels/OutlinedLabels.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/NodeHelpers.h"
#include "core/lists/SlideUINew.h"
#include "core/windows/ConfirmNoticeLayer.h"
#include "core/windows/PicRuleUI.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/ui/LoadingBar.h"
#include "features/shop/shops/RandomShopLayer.h"
#include "modes/pve/ModePage.h"
#include "modes/pve/duel/DuelLadder.h"
#include "modes/pve/duel/PveDuelPreFightUI.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "record/types/PveDuelStageData.h"
#include "server/ServerSession.h"
#include "town/navigation/WindowOpening.h"

namespace Orvanta {

namespace {

// Registers showLadder as the page's way to follow the record, so that method has to bear being
// called again and again.
const FollowsRecord<PveDuelMainSceneV3> kFollows(&PveDuelMainSceneV3::showLadder);

constexpr Size kSlideSize{1136, 500};
constexpr int kCardsInSight = 3;

GameRecord& record() {
    return *GameRecord::getInstance();
}

// The children of a boss's card that change with his state.
struct Card {
    Card(Node& layout, int level, const PveDuelBossData& boss);
    void showLocked(int level) const;
    void showDefeated(const PveDuelBossData& boss) const;
    void showHp(float percent) const;

    Sprite* icon = Sprite::create();
    Sprite* title = nullptr;
    Label* intro = nullptr;
    Node* hp = nullptr;
    Node* defeatMark = nullptr;
};

// Gives the card what all states share; initBossNodeByData then calls one of the three show
// methods, which change or hide parts of it.
Card::Card(Node& layout, int level, const PveDuelBossData& boss) {
    Node* iconPlace = nullptr;
    Node* numberPlace = nullptr;
    bindChildren(&layout, {bind("headNode/iconNode", iconPlace), bind("numLabelNode", numberPlace),
                           bind("titleSpr", title), bind("introLabel", intro), bind("hpInfoNode", hp),
                           bind("defeatSpr", defeatMark)});
    defeatMark->setVisible(false);
    iconPlace->addChild(icon);
    numberPlace->addChild(createNumberLabel(std::to_string(level), 0.6f, {0.5f, 0.5f}));
    intro->setString(localized(boss.bossIntro));
    intro->setTextColor({255, 255, 0, 255});
    // A level without a boss has no pictures.
    if (!boss.bossIcon.empty()) icon->setPicture(boss.bossIcon);
    if (!boss.bossTitle.empty()) title->setPicture(boss.bossTitle);
}

// Replaces the intro that the constructor wrote: the card of level 5 names level 4 as the one to
// pass. Black as the tint leaves just the outline of the boss.
void Card::showLocked(int level) const {
    intro->setString(localized("duel_pass_%d_to_unlock", level - 1));
    intro->setTextColor({255, 0, 0, 255});
    hp->setVisible(false);
    icon->setColor({0, 0, 0});
    title->setPicture("UI/PveDuelUI/LJ_Wenhao.png");
}

// Without a picture for defeat the usual icon stays, and is greyed all the same.
void Card::showDefeated(const PveDuelBossData& boss) const {
    defeatMark->setVisible(true);
    hp->setVisible(false);
    if (!boss.defeatIcon.empty()) icon->setPicture(boss.defeatIcon);
    setNodeGray(icon, true);
}

// The label rounds up, so that a boss with 0.4 percent left reads 1% and not 0%; the bar gets the
// exact value.
void Card::showHp(float percent) const {
    LoadingBar* bar = nullptr;
    bindChildren(hp,
                 {bind("hpBarProcess", bar),
                  showText("hpPerLabel",
                           std::to_string(clampToInt(static_cast<std::int64_t>(std::ceil(percent)))) + "%")});
    bar->setPercent(percent);
}

}  // namespace

bool PveDuelMainSceneV3::init() {
    m_rootNode = layout_loader::load("UI/PveDuelUI/pveDuelMainSceneV3.csb");
    if (!Node::init() || !m_rootNode) return false;
    // Levels count from 1, so a lower one means that there is no ladder yet. It has to be filled
    // before showLadder reads the stages.
    if (record().getCurDuelLevel() < 1) fillPlaceholderLadder();
    addChild(m_rootNode);
    // The two slide buttons read m_slide when they are tapped, not here, where it is still null;
    // they also reach the new slide after a rebuild.
    bindChildren(m_rootNode, {
                                 coverScreen("Lj_Changjing_1"),
                                 bind("centerNode/bossSliderNode", m_slideHolder),
                                 bind("centerNode/leftBtn", m_leftButton),
                                 bind("centerNode/rightBtn", m_rightButton),
                                 bind("centerNode/jiantouArm1", m_leftArrow),
                                 bind("centerNode/jiantouArm2", m_rightArrow),
                                 leadToTown("closeBtn"),
                                 onTap("ruleBtn", [] { showRulePicture("UI/PveDuelUI/Lj_Guize.png"); }),
                                 onTap("centerNode/leftBtn", [this] { m_slide->move2Left(); }),
                                 onTap("centerNode/rightBtn", [this] { m_slide->move2Right(); }),
                                 onTap("resetBtn", [this] { askReset(); }),
                                 onTap("shopBtn", [this] { openShop(); }),
                             });
    // Called by hand once, to write the first sum of coins.
    OBS_RecordMoneyChanged();
    showLadder();
    announcePage(*this, "teamSceneShow");
    return true;
}

void PveDuelMainSceneV3::onEnter() {
    ObservesOnStage::onEnter();
    ServerSession::refreshDuelResetTimes();
}

// Drops the old slide with its cards and puts a new one in the holder, centred on the current
// level.
void PveDuelMainSceneV3::refreshScrollviewInfo() {
    m_slideHolder->removeAllChildren();
    m_slide = SlideUINew::create(kSlideSize, kCardsInSight);
    m_slide->setScaleEnabled(false);
    int count = 0;
    // An index among the cards that were built, not a level: with levels 1 to 5 and level 3
    // current it becomes 2. It stays 0 when no card matches.
    int center = 0;
    for (const auto& [level, stage] : record().m_pveDuelStageDataMap) {
        Node* card = initBossNodeByData(level, record().getPveDuelBossDataByLevel(level));
        if (!card) continue;
        m_slide->PushBackSlide(card);
        m_slide->setNodeBoundingBox(ChildBinder(card).g<Node*>("headNode/bg")->getBoundingBox());
        if (level == record().getCurDuelLevel()) center = count;
        ++count;
    }
    m_slide->setCenterIndex(center, true);
    showArrows(center, count);
    m_slide->firstOpen();
    m_slide->move2Index(center);
    m_slide->setName("typeSlide");
    // The callback remembers the index last shown: std::exchange stores the new one and hands back
    // the old, so a repeated report of the same card neither redraws the arrows nor plays the
    // sound.
    m_slide->setOnIndexChanged([this, count, shown = m_slide->getCenterIndex()](int index, bool) mutable {
        if (std::exchange(shown, index) == index) return;
        showArrows(index, count);
        audio_utils::playUISound(SoundID::SD_LJ_SWITCH_BOSS);
    });
    m_slideHolder->addChild(m_slide);
}

void PveDuelMainSceneV3::refreshResetInfo() {
    bindChildren(
        m_rootNode,
        {showText("resetInfoLabel", localized("left reset times:%d", record().getCurPveDuelResetTimes()))});
}

Node* PveDuelMainSceneV3::initBossNodeByData(int level, const PveDuelBossData& boss) {
    Node* layout = layout_loader::load("UI/PveDuelUI/bossInfoNode.csb");
    if (!layout) return nullptr;
    const Card card(*layout, level, boss);
    // The level is asked first, so a boss not yet reached looks locked whatever HP he has. Up to
    // the current level, 0 HP means defeated and anything else shows the bar.
    if (level > record().getCurDuelLevel())
        card.showLocked(level);
    else if (boss.bossLeftHp == 0)
        card.showDefeated(boss);
    else
        card.showHp(getDuelBossHpPercent(boss));

    Widget* button = nullptr;
    Node* currentMark = nullptr;
    bindChildren(layout, {bind("selBtn", button), bind("thisArm", currentMark)});
    const bool canBeFought = level == record().getCurDuelLevel() && boss.bossLeftHp != 0;
    currentMark->setVisible(canBeFought);
    // Lets the touch through to the slide, so that a drag may begin on a card. The listener then
    // has to tell a drag from a tap by itself.
    button->setSwallowTouches(false);
    // The boss's id is copied into the listener, which may outlive the reference to the record's
    // data.
    if (canBeFought)
        button->addClickEventListener([this, button, bossId = boss.infoId](Ref*) {
            if (!wasDragged(*button)) challenge(bossId);
        });
    return layout;
}

void PveDuelMainSceneV3::OBS_RecordMoneyChanged() {
    bindChildren(m_rootNode,
                 {showText("duelMoneyNode/MoneyNumberLabel", std::to_string(record().getPveDuelCoin()))});
}

// Three cards are in sight, so the slide counts as at its left end while the centre is 0 or 1. Of
// 10 cards, centre 1 offers the right alone, centre 5 both sides, centre 8 the left alone. At
// least one side stays on, even for a short ladder.
void PveDuelMainSceneV3::showArrows(int center, int cardCount) {
    const bool hasMoreLeft = center > 1;
    const bool hasMoreRight = !hasMoreLeft || center < cardCount - 2;
    m_leftButton->setEnabled(hasMoreLeft);
    m_leftArrow->setVisible(hasMoreLeft);
    m_rightButton->setEnabled(hasMoreRight);
    m_rightArrow->setVisible(hasMoreRight);
}

// The callback holds a reference to the page, which thus lives as long as the window may call it.
// The tap is logged even if no window came up.
void PveDuelMainSceneV3::challenge(const std::string& bossId) {
    if (PveDuelPreFightUI* window = showWindow(PveDuelPreFightUI::create()))
        window->refreshCallback = [tab = RefPtr(this)] { tab->showLadder(); };
    logEventWithCommonParams("Page_Duel_BossBtn", {{"boss", bossId}}, "");
}

// Without a reset left it ends silently, as the check has told the player. The reference to the
// page is handed on from the question to the server's answer, so showLadder has a living page to
// draw on.
void PveDuelMainSceneV3::askReset() {
    if (!checkDuelResetIsLeft()) return;
    if (auto* question = showWindow(ConfirmNoticeLayer::create(localized("id_confirm_pveDuel_reset"))))
        question->m_confirmCallback = [tab = RefPtr(this)] { resetDuel([tab] { tab->showLadder(); }); };
}

void PveDuelMainSceneV3::showLadder() {
    refreshScrollviewInfo();
    refreshResetInfo();
}

void PveDuelMainSceneV3::openShop() {
    openBehindWait(*this, [] {
        showWindow(RandomShopLayer::getInstance(RandomShopType::Duel));
        logEnterRandomShopPage("duelShop", "PveDuelMainSceneV3");
    });
}

}  // namespace Orvanta
