/*
 * Runs the talent window, from a press to the redrawn tree. doActiveTalentNode decides whether the
 * next talent can be opened, and requestActivation asks the server. A good reply pays, moves
 * TalentManager on and starts the marker's effect, whose end leads to onActivationShown and then
 * goOn. m_isReady is false from the request until goOn or a refusal, which keeps a second request
 * out. In an automatic run goOn starts the next round itself, until doActiveTalentNode finds that
 * it can't go on.
 */
#include "features/characters/talents/TalentUI.h"

#include "app/Navigation.h"
#include "battle/world/drama/DramaManager.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/SelfPlay.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/Places.h"
#include "core/text/NumberTexts.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/showGotoHint.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/director/Scheduler.h"
#include "features/characters/growth/TalentManager.h"
#include "player/money/CoinShortage.h"
#include "player/money/CurrencyReports.h"
#include "player/money/DeedPrice.h"
#include "player/notices/GlobalObservableCenter.h"
#include "player/notices/RecordNotices.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "record/types/TalentNodeConfig.h"
#include "server/functions/WebServersSkills.h"

namespace Orvanta {
namespace {

const FollowsRecord<TalentUI> kFollows;

constexpr char kLayout[] = "UI/TalentUI/TalentUI.csb";
constexpr char kSource[] = "TalentUI";
// Lets refreshData find and stop a delayed update of the totals that is still waiting.
constexpr int kTotalsActionTag = 994;
constexpr float kAutoSpeed = 2.5f;
const Vec2 kLeft{0, 0.5f};

// One number of the tree: the label's name in the layout, the getter that supplies it and the
// scale it swells to.
struct Total {
    const char* label;
    int (TalentManager::*get)() const;
    float swell;
};
constexpr Total kTotals[] = {
    {"atk-label", &TalentManager::getAtk, 1.25f},
    {"hp-label", &TalentManager::getHp, 1.25f},
    {"def-label", &TalentManager::getDef, 1.2f},
    {"skill-label", &TalentManager::getSkill, 1.2f},
};

TalentManager& talents() {
    return *TalentManager::getInstance();
}

void showPrice(ButtonWithLabel& button, const char* captionKey, int copper) {
    // Points alone decide here. A lack of copper leaves the button available, and
    // doActiveTalentNode answers the press with an alert.
    const bool hasPoint = talents().getTalentPoint() > 0;
    if (hasPoint)
        button.setImageAndCast(localized(captionKey), CoinType::Copper, std::to_string(copper));
    else
        button.setBtnLabelString(localized(captionKey));
    button.setAvailable(hasPoint);
    setNodeGray(&button, !hasPoint);
}

// False when the reply doesn't tell it.
bool takeCopper(const ValueMap& extra) {
    // A refusal that carries a copper total is how requestActivation recognises a shortage of
    // copper.
    const auto copper = extra.find("copper");
    if (copper != extra.end()) takeCopperTotal(copper->second.asInt());
    return copper != extra.end();
}

}  // namespace

// A window whose layout failed to load is still returned, with m_isReady false.
TalentUI* TalentUI::create() {
    TalentUI* window = createObject<TalentUI>();
    if (window) window->initImp();
    return window;
}

TalentUI::TalentUI() {
    // Observing starts before the window is built, so OBS_RecordMoneyChanged has to check
    // m_isReady before it touches a label.
    GlobalObservableCenter::getInstance()->AddObserver(this);
}

TalentUI::~TalentUI() {
    GlobalObservableCenter::getInstance()->RemoveObserver(this);
}

void TalentUI::preparePreload() {
    scanLayouts({kLayout, TalentActiveNode::kLayout});
}

// The marker comes first because refreshData hands it to the pages, and m_pages needs the root
// node that the layout brings. A failure at either step leaves m_isReady false, which blocks
// activation.
void TalentUI::initImp() {
    m_activeNode = TalentActiveNode::create();
    if (!m_activeNode ||
        !initWithLayout(
            kLayout,
            {bind("close-btn", m_closeBtn), bind("active-bwl", m_activeBtn), bind("auto-btn", m_autoBtn),
             bindIn("copper-node", m_copperLabel, {.color = {255, 255, 0}, .outline = 3, .anchor = kLeft}),
             onTap("close-btn", [this] { onClosePressed(); }),
             onTap("active-bwl", [this] { onActivePressed(); }),
             onTap("auto-btn", [this] { onAutoPressed(); })}))
        return;
    m_pages.emplace(*m_rootNode);
    // A tap on the marker tries without alerts, unlike the practice button, and is ignored during
    // an automatic run.
    m_activeNode->m_activeCallback = [this] {
        if (!m_isAutoRunning) doActiveTalentNode(false);
    };
    m_activeNode->m_animEndCallback = [this] { onActivationShown(); };
    m_isReady = true;
    refreshData(false);
}

void TalentUI::registerNeedToGuideNode() {
    if (!m_parentGuideHelper) return;
    m_parentGuideHelper->registerNodeToGuideMap(m_closeBtn, "guide_talentClose", "talentClose");
    m_parentGuideHelper->registerNodeToGuideMap(m_activeBtn, "guide_talentPractice", "talentPractice");
    m_parentGuideHelper->registerNodeToGuideMap(m_autoBtn, "guide_oneKeyTalent", "oneKeyTalent");
}

void TalentUI::OBS_RecordMoneyChanged() {
    // Changes during an activation are skipped as well; the refresh after its effect shows the new
    // copper.
    if (m_isReady) refreshCopperCoin();
}

void TalentUI::refreshData(bool isAnimated) {
    m_activeNode->refreshData();
    m_activeNode->attachToGuideParent(m_parentGuideHelper);
    m_pages->redraw(*m_activeNode);
    if (isAnimated) {
        // In a fast run the next refresh can come within the 0.15 seconds. Stopping the waiting
        // one keeps their effects from piling up.
        stopActionByTag(kTotalsActionTag);
        runAction(actions::sequence({actions::delay(0.15f), actions::call([this] { refreshAttr(true); })}))
            ->setTag(kTotalsActionTag);
    } else {
        refreshAttr(false);
    }
    refreshButtons();
}

void TalentUI::refreshButtons() {
    const TalentNodeConfig* next = talents().getCurNodeConfig();
    // With the whole tree open there is nothing left to buy, so both buttons vanish.
    m_autoBtn->setVisible(next != nullptr);
    m_activeBtn->setVisible(next != nullptr);
    if (!next) return;
    showPrice(*m_autoBtn, "id_tlt_auto_up", talents().getAutoLevelUpCost());
    showPrice(*m_activeBtn, "LC_PRACTICE", next->cost);
}

void TalentUI::refreshAttr(bool withEffect) {
    if (withEffect) {
        showVisibleBattlePointChangeEffect(true);
        showUpgradeLabelEffect();
    }
    const TalentManager& tree = talents();
    const ChildBinder children(m_rootNode);
    for (const Total& total : kTotals)
        children.g<Label*>(total.label)->setString("+" + std::to_string((tree.*total.get)()));
    refreshCopperCoin();
    richLabelIn(m_rootNode, "talent-point-node", {.outline = 3, .anchor = kLeft})
        ->setString(createStringFromFormat("[]%s: [fontColor=255#0#0]%d", localized("LC_LTLTP").c_str(),
                                           tree.getTalentPoint()));
    // Attack 10, health 101, defence 20 and skill 5 give 40 + 50.5 + 20 + 5 = 115.5, shown as 115
    // because the cast drops the fraction.
    const double power = 4.0 * tree.getAtk() + 0.5 * tree.getHp() + tree.getDef() + tree.getSkill();
    children.g<OrvantaRichLabel*>("power-total-add-richlabel")
        ->setString(localized("id_total_power_%d", static_cast<long long>(power)));
}

void TalentUI::showUpgradeLabelEffect() {
    const ChildBinder children(m_rootNode);
    for (const Total& total : kTotals) {
        Node* label = children.g<Node*>(total.label);
        // A swell cut short here can't leave the label too large, since the new sequence ends at
        // scale 1 again.
        label->stopAllActions();
        label->runAction(
            actions::sequence({actions::scaleTo(0.13f, total.swell), actions::scaleTo(0.1f, 1)}));
    }
    for (const char* light : {"a-1-arm", "a-2-arm"})
        children.g<Armature*>(light)->getAnimation()->play("ChageEf");
}

void TalentUI::refreshCopperCoin() {
    TTFLabelHelper::setShrinkString(m_copperLabel, createCoinString(GameRecord::getInstance()->m_saveCopper),
                                    86);
    // Once no talent is left there is no price to compare with, and the colour stays as it was.
    if (const TalentNodeConfig* next = talents().getCurNodeConfig())
        changeCoinLabelColor(m_copperLabel, next->cost, CoinType::Copper);
}

void TalentUI::onActivePressed() {
    if (m_isAutoRunning) return;
    finishGuideStep();
    doActiveTalentNode(true);
}

void TalentUI::onAutoPressed() {
    // Sets the flag and tests the old value in one step, so a second press does nothing. It must
    // be set before the request, which takes its speed from it.
    if (std::exchange(m_isAutoRunning, true)) return;
    finishGuideStep();
    doActiveTalentNode(true);
}

void TalentUI::onClosePressed() {
    // An automatic run has to end before the window can be closed. A single activation doesn't
    // hold it up, as the reply keeps its own reference to the window.
    if (!isOnTop() || m_isAutoRunning) return;
    finishGuideStep();
    closeWindow();
}

// When opening isn't possible, an automatic run ends here. goOn passes false, so a run that has
// used up its points or copper stops without an alert. With alerts on, a lack of copper is named
// first, and the fail sound and the hint about points cover the rest.
void TalentUI::doActiveTalentNode(bool showAlerts) {
    if (m_isReady && talents().checkCanActive()) return requestActivation(showAlerts);
    endAutoRun();
    if (!m_isReady || !showAlerts) return;
    if (talents().isNotOfEnoughMoney()) {
        showNoCoinAlert(CoinType::Copper, kSource);
        return;
    }
    audio_utils::playUISound("didang_fail");
    if (!playsWholeGame()) showNotEnoughTalentPointUI();
}

void TalentUI::requestActivation(bool showAlerts) {
    m_isReady = false;
    // The config is read unchecked, so call this after checkCanActive has agreed. Cost and speed
    // are fixed now because activateCurNode makes the next talent current.
    const int cost = talents().getCurNodeConfig()->cost;
    const float speed = m_isAutoRunning ? kAutoSpeed : 1;
    WebServersSkills::activeTalent([window = RefPtr(this), cost, price = DeedPrice(cost, CoinType::Copper),
                                    speed, showAlerts](bool isOk, const ValueMap& extra) {
        if (!isOk) {
            window->m_isReady = true;
            // The run's flag is read here before endAutoRun clears it, so an automatic run stops
            // without the copper alert.
            if (takeCopper(extra) && showAlerts && !window->m_isAutoRunning)
                showNoCoinAlert(CoinType::Copper, kSource);
            return window->endAutoRun();
        }
        // The local deduction goes first, so that a total in the reply is taken after it.
        if (cost > 0) costCopper("Cost_TalentCoin", cost);
        talents().activateCurNode();
        takeCopper(extra);
        price.take();
        window->m_activeNode->playActiveAnim(speed);
        audio_utils::playUISound("talent_activeSuccess");
    });
}

void TalentUI::onActivationShown() {
    // The index already points to the talent after the opened one. Index 10 therefore begins a
    // page, while 9 still belongs to the first. After the last talent there is no config, so no
    // empty page slides in.
    const bool beginsPage =
        talents().getCurNodeConfig() && talents().getCurNodeIndex() % TalentPages::kNodesPerPage == 0;
    // Swapped before the refresh, so that redraw fills the incoming page and the outgoing one
    // keeps its picture.
    if (beginsPage) m_pages->swapPages();
    refreshData(true);
    if (!beginsPage) return goOn();
    m_pages->slideIn(m_isAutoRunning ? 0.08f : 0.4f, [this] { goOn(); });
}

void TalentUI::goOn() {
    // Must come before the next round, since doActiveTalentNode refuses while this is false.
    m_isReady = true;
    if (m_isAutoRunning)
        doActiveTalentNode(false);
    else if (talents().getCurNodeConfig())
        audio_utils::playUISound("MeridianUnlock");
}

void TalentUI::endAutoRun() {
    // The event is sent just when a run was really on, as this is also called after failed single
    // tries.
    if (!std::exchange(m_isAutoRunning, false)) return;
    scheduler().runOnMainThread([] { DramaManager::getGlobalDramaManager()->onUserEvent("talentAutoEnd"); });
}

void TalentUI::showNotEnoughTalentPointUI() {
    // The reference keeps the window alive until the hint's callback runs, and it is closed before
    // the navigation starts.
    showGotoHint("UI/TalentUI/GotoStageHintLayer.csb", localized("id_talent_point_hint"),
                 [window = RefPtr(this)] {
                     popWindow();
                     window->closeWindow();
                     navigationFromMainTo("normal_lvl", "navigation");
                 });
}

}  // namespace Orvanta
