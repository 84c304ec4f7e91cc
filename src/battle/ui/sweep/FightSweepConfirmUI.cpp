#include "battle/ui/sweep/FightSweepConfirmUI.h"

#include "battle/ui/sweep/SweepRules.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/StageInfoConfigManager.h"
#include "core/audio/AudioManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/Places.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/director/Scheduler.h"
#include "engine/ui/CheckBox.h"
#include "features/characters/popups/TeamLevelUpLayer.h"
#include "player/items/ItemBoxWithText.h"
#include "player/items/RewardList.h"
#include "player/money/EnergyShortage.h"
#include "player/money/describeEnergy.h"
#include "player/notices/RecordNotices.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersCustom.h"
#include "server/functions/WebServersStages.h"
#include "server/transport/AskedUnseen.h"
#include "stages/MainRoad.h"

namespace Orvanta {
namespace {

const FollowsRecord<FightSweepConfirmUI> kFollows(&FightSweepConfirmUI::followRecord);

// Up to so many missing items the player is offered to sweep until they are there.
constexpr int kFewMissing = 6;

GameRecord& record() {
    return *GameRecord::getInstance();
}

void showEmpty(ItemBoxWithText& box) {
    box.setItemName("");
    box.setInnerTextVisible(false);
    box.setOutTextVisible(false);
    box.setFrameWithFile("UI/Common/UI_FrameBg6.png");
    box.m_touchCallback = nullptr;
}

}  // namespace

FightSweepConfirmUI::Snapshot FightSweepConfirmUI::Snapshot::take() {
    const CharacterData* leader = record().getCurRoleData(StageType::Normal, 0);
    return {GameRecord::getUserLevel(), leader ? leader->getVisualBattlePoint() : 0, record().getEnergyNum()};
}

bool FightSweepConfirmUI::init() {
    ButtonWithLabel* sweepButton = nullptr;
    std::vector<ChildBinding> children{
        bind("sweep-ten-checkbox", m_tenCheckBox),
        bindIn("sweep-ten-label-node", m_tenLabel, {.fontSize = 30, .outline = 3, .anchor = {1, 0.5f}}),
        bind("energy-node/num-richlabel", m_energyLabel),
        bind("sweep-richlabel", m_ticketLabel),
        bind("left-entertime-node/num-richlabel", m_enterTimesLabel),
        bind("want-richlable", m_targetLabel),
        bind("want-ib", m_targetBox),
        bind("fight-bwl", m_fightButton),
        bind("sweep-bwl", sweepButton),
        onTap("sweep-bwl", [this] { onSweepTapped(); }),
        onTap("fight-bwl", [this] { onFightTapped(); }),
        onTap("energy-node/btn", showBuyEnergyAlert),
        onTap("frame/closeBtn", [this] { close(); }),
    };
    for (std::size_t i = 0; i < m_rewardBoxes.size(); ++i)
        children.push_back(Orvanta::bind(std::to_string(i + 1) + "-ib", m_rewardBoxes[i]));
    if (!initWithLayout("UI/Sweep/FightSweepConfirmNode.csb", children)) return false;

    // The tap that asks for a tooltip must not close the window.
    for (ItemBoxWithText* box : m_rewardBoxes) box->setSwallowTouches(true);
    sweepButton->setColorType(ButtonWithLabel::ColorType::gold);
    sweepButton->setBtnLabelString(localized("Sweep"));
    m_fightButton->setBtnLabelString(localized("enter"));
    for (Node* later :
         std::initializer_list<Node*>{m_targetBox, m_fightButton, m_enterTimesLabel->getParent()})
        later->setVisible(false);
    m_tenLabel->setString(localized("LC_SWEEP_TEN"));
    s_closeLock.Unlock();
    s_closeLock.Lock(800);
    swallowAllTouchEvent([this] { close(); });
    m_old = Snapshot::take();
    OBS_energyChanged();
    OBS_sweepChanged();
    setInOutMode(InOutType::Fade, 0.14f);
    return true;
}

void FightSweepConfirmUI::setStage(const std::string& stageName, const std::string& targetItemId,
                                   int targetCount) {
    m_stageName = stageName;
    m_stageInfo = StageInfoConfigManager::getInstance()->getStageInfoByStageName(stageName);
    m_isHard = stageOfRecordId(stageName) != stageName;
    m_drops = DropFactor::of(m_isHard);
    setRewards(listStageDrops(m_stageInfo->simpleInfo), m_drops.factor);

    m_remainEnterTimes = -1;
    if (rules().isLimited) askEnterTimes(nullptr);
    const bool hasTarget =
        targetCount > 0 && ConfigDataManager::getInstance()->m_itemInfoMap.contains(targetItemId);
    m_targetItemId = hasTarget ? targetItemId : "";
    m_targetCount = targetCount;
    if (hasTarget) showTarget();
    refreshSweepTimeLabel();
}

void FightSweepConfirmUI::followRecord() {
    // A level that the sweep has brought is still to be celebrated.
    if (m_isReady) m_old = Snapshot::take();
    OBS_energyChanged();
    OBS_sweepChanged();
    const AskedUnseen nobodyWaits;
    if (m_stageInfo) setStage(m_stageName, m_targetItemId, m_targetCount);
}

void FightSweepConfirmUI::setRewards(const std::vector<std::string>& drops, int factor) {
    const std::set<std::string> distinct(drops.begin(), drops.end());
    auto box = m_rewardBoxes.begin();
    for (const std::string& drop : distinct)
        if (box != m_rewardBoxes.end() && showRewardInBox(**box, drop, factor)) ++box;
    for (; box != m_rewardBoxes.end(); ++box) showEmpty(**box);
}

void FightSweepConfirmUI::setEnterTimes(int count) {
    m_remainEnterTimes = count;
    if (count > 0) m_tenLabel->setString(localized("LC_SWEEP_%dci", count));
}

bool FightSweepConfirmUI::isCoinStage() const {
    return m_stageInfo && Orvanta::isCoinStage(*m_stageInfo);
}

std::string FightSweepConfirmUI::stageTypeText() const {
    if (isCoinStage()) return "coin";
    return m_isHard ? "hard" : "";
}

SweepRules FightSweepConfirmUI::rules() const {
    return {.tickets = record().getSweepCount(),
            .energy = record().updateEnergyNum(),
            .energyPerRound = m_stageInfo->simpleInfo.spExpend,
            .isLimited = m_isHard || isCoinStage(),
            .remainEnterTimes = m_remainEnterTimes};
}

int FightSweepConfirmUI::missingTargetCount() const {
    if (m_targetItemId.empty()) return 0;
    return std::max(clampedDifference(m_targetCount, record().getItemInfoItemCount(m_targetItemId)), 0);
}

void FightSweepConfirmUI::askEnterTimes(const std::function<void()>& then) {
    WebServersStages::getCurStageEnterTimes(
        stageTypeText(), m_stageName,
        [then, held = RefPtr<FightSweepConfirmUI>(this)](bool isOk, int used, int allowed, int) {
            if (!isOk) return;
            held->m_remainEnterTimes = std::max(clampedDifference(allowed, used), 0);
            held->refreshEnterTimesLabel();
            if (then) then();
        });
}

void FightSweepConfirmUI::showTarget() {
    showItemInBox(*m_targetBox, m_targetItemId, 1);
    m_targetBox->setItemName("");
    m_targetBox->setVisible(true);
    m_fightButton->setVisible(true);
    refreshTargetCountLabel();
}

void FightSweepConfirmUI::OBS_energyChanged() {
    m_energyLabel->setString(describeEnergy(record().updateEnergyNum(), GameRecord::getMaxEnergyNum()));
    refreshSweepTimeLabel();
}

void FightSweepConfirmUI::OBS_sweepChanged() {
    m_ticketLabel->setString(localized("LC_SWEEP_LEFT_COUNT", record().getSweepCount()));
    refreshSweepTimeLabel();
}

void FightSweepConfirmUI::refreshEnterTimesLabel() {
    m_enterTimesLabel->setString(localized("LC_VIP_LEFT_TIMES", record().getVipLev(), m_remainEnterTimes));
    m_enterTimesLabel->getParent()->setVisible(true);
    refreshSweepTimeLabel();
}

void FightSweepConfirmUI::refreshTargetCountLabel() {
    if (m_targetItemId.empty()) return;
    const Color3B color = m_targetBox->getColorByLevel(-1);
    const std::string name =
        localized(ConfigDataManager::getInstance()->getItemDataByName(m_targetItemId)->ItemName);
    const int missing = missingTargetCount();
    const char* key = missing > 0 ? "[]id_left_target_item_[%d#%d#%d#]%s [255#0#0]%d"
                                  : "[]id_enough_target_item_[%d#%d#%d#]%s";
    m_targetLabel->setString(localized(key, color.r, color.g, color.b, name, missing));
}

void FightSweepConfirmUI::refreshSweepTimeLabel() {
    if (!m_stageInfo) return;
    const int rounds = rules().roundsFor(SweepRules::kManyRounds);
    const int missing = missingTargetCount();
    if (missing >= 1 && missing <= kFewMissing)
        m_tenLabel->setString(localized("id_sweep_%dg", missing));
    else
        m_tenLabel->setString(rounds > 0 ? localized("LC_SWEEP_%dci", rounds) : localized("LC_SWEEP_TEN"));
    const bool hasChoice = m_targetItemId.empty() ? rounds > 1 : missing != 1;
    m_tenCheckBox->setVisible(hasChoice);
    m_tenLabel->setVisible(hasChoice);
}

void FightSweepConfirmUI::onSweepTapped() {
    if (!isOnTop() || !m_isReady) return;
    const RefPtr<FightSweepConfirmUI> held(this);
    // It may be hidden by now, and keeps its tick.
    const bool isTen = m_tenCheckBox->isVisible() && m_tenCheckBox->isSelected();
    if (sweepHandler) return sweepHandler(isTen);
    if (!m_stageInfo) return;

    // The question may have failed when the window opened.
    if (rules().isLimited && m_remainEnterTimes < 0) return askEnterTimes([this] { onSweepTapped(); });
    const int rounds = rules().roundsFor(isTen ? SweepRules::kManyRounds : 1);
    if (admitSweep(rules(), rounds)) sendSweep(rounds);
}

void FightSweepConfirmUI::onFightTapped() {
    if (!m_isReady) return;
    const RefPtr<FightSweepConfirmUI> held(this);
    if (isOnTop()) closeWindowAtOnce();
    if (fightHandler) fightHandler();
}

void FightSweepConfirmUI::close() {
    if (!s_closeLock.Lock(100) || !m_isReady || !isOnTop()) return;
    m_isReady = false;
    closeWindow();
}

void FightSweepConfirmUI::sendSweep(int rounds) {
    ValueMap request{
        {"sweepTimes", rounds}, {"stageName", stageOfRecordId(m_stageName)}, {"stageType", stageTypeText()}};
    m_drops.addTo(request);
    if (rounds >= 2 && missingTargetCount() > 0) {
        request["target_id"] = m_targetItemId;
        request["target_count"] = std::min(rounds, missingTargetCount());
    }
    m_isReady = false;
    const auto take = [held = RefPtr<FightSweepConfirmUI>(this), price = SweepPrice(rules().energyPerRound)](
                          bool isOk, const Value& result) {
        held->m_isReady = true;
        if (!isOk) return;
        price.take(readSweptRounds(result.asList()));
        held->onSwept(result.asList());
    };
    WebServersCustom::sendCustomMsg("stage/sweep", request, take);
}

void FightSweepConfirmUI::onSwept(const ValueList& rounds) {
    FightSweepUI::DataParam result{.rounds = readSweptRounds(rounds),
                                   .dropFactor = m_drops.factor,
                                   .roundCount = static_cast<int>(rounds.size()),
                                   .oldBattlePoint = m_old.battlePoint,
                                   .oldLevel = m_old.level};

    record().addSweep(-result.roundCount);
    if (m_remainEnterTimes >= 1) {
        m_remainEnterTimes = std::max(m_remainEnterTimes - result.roundCount, 0);
        refreshEnterTimesLabel();
    }
    OBS_sweepChanged();
    OBS_energyChanged();
    refreshTargetCountLabel();
    reportSweep(stageOfRecordId(m_stageName), m_isHard, result);
    if (sweptHandler) sweptHandler(result.roundCount);

    FightSweepUI* window = isRunning() ? FightSweepUI::create() : nullptr;
    if (!window) return;
    window->refreshData(result);
    window->closeHandler = closeHandler;
    addHidingPrevious(window);
    m_isReady = false;
}

void FightSweepConfirmUI::onReShow() {
    if (GameRecord::getUserLevel() != m_old.level)
        return scheduler().runOnMainThread(
            [held = RefPtr<FightSweepConfirmUI>(this)] { held->showLevelUp(); });
    m_isReady = true;
    scheduler().runOnMainThread([] { showVisibleBattlePointChangeEffect(true); });
}

void FightSweepConfirmUI::showLevelUp() {
    const Snapshot now = Snapshot::take();
    const Snapshot old = std::exchange(m_old, now);
    if (old.level == now.level || !getParent()) return;
    AudioManager::getInstance()->playSoundEffectOnce("levelup", true);
    showWindow(TeamLevelUpLayer::create(
        {old.battlePoint, now.battlePoint, old.level, now.level, old.energy, now.energy}, nullptr));
}

FightSweepConfirmUI* showFightSweepUI(const std::string& stageName, const std::string& targetItemId,
                                      int targetCount) {
    FightSweepConfirmUI* window = FightSweepConfirmUI::create();
    if (window) window->setStage(stageName, targetItemId, targetCount);
    return showWindow(window);
}

}  // namespace Orvanta
