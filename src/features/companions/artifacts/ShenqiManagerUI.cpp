/*
 * Shows one artifact at a time and lets the player page, level it up or open a slot for refining.
 * m_index is the only note of what is shown; each page change goes through showArtifact(), which
 * looks the record up again and redraws. A level-up checks the costs, sends a request, and on
 * success writes the reply into the record before anything is played. Notices and the move to a
 * newly unlocked artifact follow the animation, unless the player has paged away meanwhile.
 */
#include "features/companions/artifacts/ShenqiManagerUI.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/FindRecord.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/NodeHelpers.h"
#include "core/text/NumberTexts.h"
#include "core/widgets/CoinIcon.h"
#include "core/windows/CommonAlerts.h"
#include "core/windows/PicRuleUI.h"
#include "engine/armature/Armature.h"
#include "engine/render/Sprite.h"
#include "features/companions/CompanionWindows.h"
#include "features/companions/artifacts/XiLianUI.h"
#include "features/equipment/EquipLookups.h"
#include "features/equipment/WindowParts.h"
#include "features/shop/offers/notices/CommonSkipLayer.h"
#include "player/money/CoinShortage.h"
#include "player/money/DeedPrice.h"
#include "player/notices/RecordNotices.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersCompanions.h"

namespace Orvanta {

namespace {

const FollowsRecord<ShenqiManagerUI> kFollows(&ShenqiManagerUI::showAnew);

// The movement "Exp3" is played for a risen level, in place of the one numbered by curExp.
constexpr int kFullRound = 3;
constexpr Size kCostIconSize{40, 40};

std::vector<ShenqiData>& artifacts() {
    return GameRecord::getInstance()->m_shenqiDataVec;
}

void showCostIcon(Node& row, const char* holder, const std::string& file) {
    if (Sprite* icon = replacePicture(*ChildBinder(&row).g<Node*>(holder), file))
        scaleToFit(icon, icon->getContentSize(), kCostIconSize);
}

}  // namespace

bool ShenqiManagerUI::init() {
    std::vector<ChildBinding> children{
        bind("closeBtn", m_closeBtn),
        bind("centerArm", m_growth),
        bind("nameNode", m_nameNode),
        bind("iconNode", m_iconNode),
        bind("levInfoNode", m_levelNode),
        bind("levUpInfoNode", m_costNode),
        bind("lockInfoNode", m_lockNode),
        m_summary.bindUnder("info-prop-node/"),
        m_shownTotals.bindUnder("shenqiPropNode/"),
        showText("lockInfoNode/lockTipLabel", localized("id_lock")),
        onTap("closeBtn", [this] { close(); }),
        onTap("ruleBtn", [] { showRulePicture("UI/ShenqiUI/Sq_Guize.png"); }),
        labelledButton("levelUpBtn", m_levelUpBtn, "LevelUp", [this] { levelUp(); }),
    };
    // Node names count from 1 and slots from 0, so "slotBtn1" opens slot 0.
    for (int slot = 0; slot < std::ssize(m_slotButtons); ++slot) {
        const std::string name = "slotBtn" + std::to_string(slot + 1);
        children.push_back(bind(name, m_slotButtons[slot]));
        children.push_back(onTap(name, [this, slot] { openRefining(slot); }));
    }
    if (!initWithLayout("UI/ShenqiUI/shenqiManagerLayer.csb", children)) return false;
    // The arrows, the level label and the first page use nodes from the layout, so they must wait
    // until it has loaded.
    m_arrows.attach(m_rootNode, [this](int step) { turnPage(step); });
    addLevelLabel();
    _initShenqiInfo();
    return true;
}

void ShenqiManagerUI::onReShow() {
    // Only the costs are drawn again, which leaves a running growth animation alone.
    if (findArtifact()) showCosts(*findArtifact());
}

void ShenqiManagerUI::registerNeedToGuideNode() {
    registerGuideTarget(*this, m_levelUpBtn, "shenqiLvlupBtn");
    registerGuideTarget(*this, m_closeBtn, "shenqiCloseBtn");
    registerGuideTarget(*this, m_slotButtons[0], "shenqiSlot1");
}

// Level, costs and ring depend on availability, while slots and totals are drawn in either case
// and test it themselves. `grown` is dropped for an artifact that isn't available.
void ShenqiManagerUI::refreshShenqiData(const ShenqiData& artifact, Growth growth,
                                        const std::function<void()>& grown) {
    const bool isAvailable = isArtifactAvailable(artifact);
    replacePicture(*m_nameNode, artifact.titleFile);
    replacePicture(*m_iconNode, artifact.iconFile);
    m_levelNode->setVisible(isAvailable);
    m_costNode->setVisible(isAvailable);
    // When m_index finds no record, a blank artifact is drawn, and the lock hint stays hidden for
    // it.
    m_lockNode->setVisible(!isAvailable && findArtifact());
    if (isAvailable) {
        m_levelLabel->setString(std::to_string(artifact.curLevel));
        showGrowth(growth == Growth::level ? kFullRound : artifact.curExp, growth, grown);
        showCosts(artifact);
    } else {
        // With no callback this starts "Exp0" and lets it run instead of stopping it at its last
        // frame.
        showGrowth(0, Growth::step, nullptr);
    }
    showSlots(artifact);
    m_shownTotals.show(getShownArtifactTotals(artifact));
    _refreshBtnShow();
    refreshCommonData();
}

void ShenqiManagerUI::refreshCommonData() {
    // This sum covers all available artifacts and so doesn't depend on the page.
    m_summary.show(sumArtifactMaxima());
    showVisibleBattlePointChangeEffect(true);
}

const ShenqiData* ShenqiManagerUI::findArtifact() const {
    return findRecordAt(artifacts(), m_index);
}

void ShenqiManagerUI::addLevelLabel() {
    m_levelLabel = Label::createWithBMFont("fonts/number.fnt", "", TextAlign::center);
    m_levelLabel->setScale(0.5f);
    ChildBinder(m_levelNode).g<Node*>("levNode")->addChild(m_levelLabel);
}

void ShenqiManagerUI::_initShenqiInfo() {
    // Opens on the last available artifact, by the same test that decides what counts in the sums.
    showArtifact(findLastUnlocked(artifacts(), isArtifactAvailable));
}

void ShenqiManagerUI::showArtifact(int index) {
    m_index = index;
    refreshShenqiData(findArtifact() ? *findArtifact() : ShenqiData());
}

// Growth with a callback is handed to playToEnd(). Otherwise the movement is started here, and
// Growth::still jumps straight to its end.
void ShenqiManagerUI::showGrowth(int step, Growth growth, const std::function<void()>& grown) {
    const std::string movement = "Exp" + std::to_string(step);
    if (growth != Growth::still && grown) return playToEnd(*m_growth, movement, grown);
    ArmatureAnimation& animation = *m_growth->getAnimation();
    // A handler left from an earlier growth would otherwise answer to this movement too.
    animation.setMovementHandler(nullptr);
    animation.play(movement);
    // Frames count from 0, so a movement of 30 frames is held at frame 29.
    if (growth == Growth::still) animation.gotoAndPause(animation.getFrameCount() - 1);
}

void ShenqiManagerUI::showCosts(const ShenqiData& artifact) {
    const auto coin = static_cast<CoinType>(artifact.levUpCostType);
    // Only gold and copper have an icon path looked up here.
    const bool hasIcon = coin == CoinType::Gold || coin == CoinType::Copper;
    showCostIcon(*m_costNode, "costIconNode1", hasIcon ? getCoinIconPath(coin) : "");
    showCostIcon(*m_costNode, "costIconNode2",
                 ConfigDataManager::getInstance()->getItemDataByName(artifact.costMtId)->SrcName);
    const std::string copper = createCoinString(getOwnedCoins(CoinType::Copper));
    bindChildren(m_costNode,
                 {
                     showText("costLabel1", localized("id_costCopper_%d_%s", artifact.levUpCost, copper)),
                     showText("costLabel2", localized("id_costMaterial_%d_%d", artifact.costMtNum,
                                                      countOwnedMaterial(artifact.costMtId))),
                 });
}

// Buttons and slots are matched by position. A button without a slot in the record is treated like
// a closed one.
void ShenqiManagerUI::showSlots(const ShenqiData& artifact) {
    for (int index = 0; Widget * button : m_slotButtons) {
        const PropSlotData* slot = findRecordAt(artifact.slotDataVec, index++);
        const bool isOpen = slot && slot->isUnlocked && isArtifactAvailable(artifact);
        // Picture 0 is for closed slots and 1 to 5 are for the bands: an average share of 0.55 is
        // band 2 and shows "Sq_icon_R3.png".
        const int quality = isOpen ? getSlotBand(*slot) + 1 : 0;
        button->setEnabled(isOpen);
        if (Sprite* icon =
                replacePicture(*button, "UI/ShenqiUI/Sq_icon_R" + std::to_string(quality) + ".png"))
            icon->setPosition(button->getContentSize().width / 2, button->getContentSize().height / 2);
    }
}

void ShenqiManagerUI::_refreshBtnShow() {
    using enum ButtonWithLabel::ColorType;
    m_arrows.show(m_index, static_cast<int>(artifacts().size()));
    const ShenqiData* artifact = findArtifact();
    const bool isAvailable = artifact && isArtifactAvailable(*artifact);
    const bool isAtTop = isAvailable && artifact->curLevel >= artifact->maxLevel;
    m_levelUpBtn->setBtnLabelString(localized(isAtTop ? "MaxLevel" : "LevelUp"));
    m_levelUpBtn->setColorType(isAvailable && !isAtTop ? gold : gray);
    // At the top level the touch state is left as it was, and levelUp() returns by itself there.
    if (!isAtTop) m_levelUpBtn->setTouchEnabled(isAvailable);
}

void ShenqiManagerUI::turnPage(int step) {
    // Nothing here limits the index; a page beyond the list would be drawn as a blank artifact.
    step < 0 ? _showBeforeShenqi() : _showNextShenqi();
    audio_utils::playUISound(SoundID::SD_PET_SWITCH);
}

// Checks run from the top level through coins and materials to availability, and the first that
// fails decides what the player sees. The request goes out only when all have passed.
void ShenqiManagerUI::levelUp() {
    const ShenqiData* artifact = findArtifact();
    if (!artifact || artifact->curLevel >= artifact->maxLevel) return;
    if (const auto coin = static_cast<CoinType>(artifact->levUpCostType);
        !checkCanPayCost(artifact->levUpCost, coin, false)) {
        showNoCoinAlert(coin, "");
        return;
    }
    if (countOwnedMaterial(artifact->costMtId) < artifact->costMtNum) return offerRaid();
    if (!isArtifactAvailable(*artifact)) return showNotice(localized("pet is locked"));
    // The reply comes later, so it carries its own copies. The RefPtr keeps the window alive, the
    // index names the artifact that was paid for even if the player has paged on, and the
    // materials are those of the level before the growth.
    const auto take = [window = RefPtr(this), index = m_index,
                       materials = DeedMaterials({{artifact->costMtId, artifact->costMtNum}})](
                          bool isOk, const ShenqiData& grown, int openedSlot, bool hasRisen,
                          bool unlocksNext) {
        // A failed request takes no materials and leaves the record as it is.
        if (!isOk) return;
        materials.take();
        // The reply names the opened slot by index, with -1 for none.
        window->onUpgraded({index, hasRisen, openedSlot != -1, unlocksNext}, grown);
    };
    const auto coin = static_cast<CoinType>(artifact->levUpCostType);
    WebServersCompanions::upgradeShenqi(m_index, afterPaying(artifact->levUpCost, coin, take));
    // The guide moves on as soon as the request is sent, not when it succeeds.
    finishGuideStep();
}

void ShenqiManagerUI::offerRaid() {
    CommonSkipLayer* notice = showWindow(CommonSkipLayer::create(FuncSkipType::ArtifactGem));
    if (!notice) return;
    // The notice holds a reference to this window, so skipping can still close it.
    notice->onSkip = [window = RefPtr(this)] {
        window->closeIfOnTop();
        goToTeamRaid("ShenqiManagerUI");
    };
}

// The record takes all of it at once: the player may page on or leave before the growth has been played.
void ShenqiManagerUI::onUpgraded(Upgrade upgrade, const ShenqiData& artifact) {
    GameRecord::getInstance()->setShenqiData(upgrade.index, artifact);
    // After the last artifact there is no next record: with five artifacts, index 4 looks for 5
    // and finds none. The flag is then cleared, so no unlock is announced and no empty page is
    // turned to.
    ShenqiData* next = upgrade.unlocksNext ? findRecordAt(artifacts(), upgrade.index + 1) : nullptr;
    if (next) next->isUnlocked = true;
    upgrade.unlocksNext = next != nullptr;
    // The player is on another page, which may be the one just unlocked. It is redrawn, and the
    // news is told at once because no growth is played for it.
    if (upgrade.index != m_index) {
        showArtifact(m_index);
        return announce(upgrade);
    }
    // The growth is drawn from the reply's artifact, and the page turns only after the ring has
    // finished.
    refreshShenqiData(artifact, upgrade.hasRisen ? Growth::level : Growth::step, [this, upgrade] {
        announce(upgrade);
        if (upgrade.unlocksNext) _showNextShenqi();
    });
}

void ShenqiManagerUI::announce(const Upgrade& upgrade) {
    if (upgrade.opensSlot) showNotice(localized("id_new_propSlotGet"));
    if (upgrade.unlocksNext) showNotice(localized("id_unlock_newShenqi"));
}

void ShenqiManagerUI::openRefining(int slot) {
    // The refining window is created only while this one is on top, so a second tap beneath an
    // open window does nothing.
    XiLianUI* refining = isOnTop() ? showWindow(XiLianUI::create(m_index, slot)) : nullptr;
    if (!refining) return;
    // Refining changes shares, so slot pictures and totals are redrawn from the record for
    // whatever page is shown then.
    refining->m_refreshCallback = [window = RefPtr(this)] { window->showAnew(); };
    refining->attachToGuideParent(m_parentGuideHelper);
    finishGuideStep();
}

void ShenqiManagerUI::close() {
    if (!isOnTop()) return;
    closeWindow();
    finishGuideStep();
}

}  // namespace Orvanta
