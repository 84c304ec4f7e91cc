/*
 * Prepares a story stage for a fight or a sweep, and keeps the window in step with the record.
 * setStageInfo must follow create, since the stage id it stores feeds the drops, the costs and
 * both requests. A fight passes through fight, which may ask for confirmation, to goOn, which asks
 * the server and then enters. A sweep passes from offerSweep through the question to sweep, and
 * onSwept books the result. The energy price is fixed when a request is sent and taken once the
 * server has agreed.
 */
#include "modes/pve/story/RoleHistoryPreFightUI.h"

#include "battle/ui/sweep/FightSweepConfirmUI.h"
#include "battle/ui/sweep/SweepRules.h"
#include "battle/ui/sweep/SweepSteps.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/files/StageInfo.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/StageInfoConfigManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/layout/Places.h"
#include "core/text/TextHelpers.h"
#include "core/text/localizedCaption.h"
#include "core/text/markNumber.h"
#include "core/widgets/ButtonBinding.h"
#include "engine/text/Label.h"
#include "features/characters/lists/ChooseRoleNode.h"
#include "modes/pve/prepareModeBattle.h"
#include "player/items/ItemBoxWithText.h"
#include "player/items/RewardList.h"
#include "player/money/DeedPrice.h"
#include "player/notices/GlobalObservableCenter.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "record/storage/OnlineLocalStorage.h"
#include "record/types/RoleHistoryStageData.h"
#include "server/functions/WebServersCustom.h"
#include "server/functions/WebServersStages.h"
#include "stages/MainRoad.h"
#include "stages/prefight/ForceFightUI.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

namespace {

const FollowsRecord<RoleHistoryPreFightUI> kFollows(&RoleHistoryPreFightUI::followRecord);

constexpr LabelLook kLine{.fontSize = 20, .anchor = {0, 0.5f}};

GameRecord& record() {
    return *GameRecord::getInstance();
}

}  // namespace

// The observer is added here and removed in the destructor, so the center keeps no pointer to a
// window that is gone. Notices can therefore arrive before the layout is loaded.
RoleHistoryPreFightUI::RoleHistoryPreFightUI() {
    GlobalObservableCenter::getInstance()->AddObserver(this);
}

RoleHistoryPreFightUI::~RoleHistoryPreFightUI() {
    GlobalObservableCenter::getInstance()->RemoveObserver(this);
}

bool RoleHistoryPreFightUI::init() {
    using enum ButtonWithLabel::ColorType;
    if (!initWithLayout("UI/RoleHistoryUI/RoleHistoryPreFightUI.csb",
                        {
                            bind("fightBtn", m_fightButton),
                            bind("sweep-bwl", m_sweepButton),
                            bind("botAllNode/chooseRoleNode", m_team),
                            onTap("closeBtn", [this] { closeIfOnTop(); }),
                            sizeButtonText("fightBtn", 44.4f),
                            sizeButtonText("sweep-bwl", 44.4f),
                            labelledButton("fightBtn", "enter", blue, [this] { fight(); }),
                            labelledButton("sweep-bwl", "Sweep", gold, [this] { offerSweep(); }),
                        }))
        return false;
    addDropSlots();
    // Set before the team is initialized, so that a change reported during that step is heard as
    // well. The stage may still be unnamed then, which refreshSuggestPowerLabel allows for.
    m_team->m_roleChangeCallback = [this](int, int slot, int, int) {
        if (slot == 0) refreshSuggestPowerLabel();
    };
    m_team->initWithInfo(RoleType::Character, StageType::RoleHistory, false);
    return true;
}

void RoleHistoryPreFightUI::setStageInfo(const std::string& stageId, int entriesLeft) {
    using enum ButtonWithLabel::ColorType;
    if (StageGlobalInfoManager* session = findStageSession()) session->setStageType(StageType::RoleHistory);
    // Stored before anything is drawn, because getStage finds the stage by this id.
    m_stageId = stageId;
    m_entriesLeft = entriesLeft;
    m_sweepButton->setAvailable(entriesLeft > 0);
    // The count may be zero or below, and either way the fight button turns gray and stops taking
    // taps.
    m_fightButton->setTouchEnabled(entriesLeft > 0);
    m_fightButton->setColorType(entriesLeft > 0 ? blue : gray);

    showDrops();
    // No item is taken into a story.
    OnlineLocalStorage::getInstance()->SetValueT("cur_prefight_item", std::string(), false);
    refreshSuggestPowerLabel();
    bindChildren(
        m_rootNode,
        {showTextIn("frame/title", localized(getStage().stageTitle)),
         showRichTextIn("tiliInfoNode", localized("id_prefight_cost_energy", getStage().spExpend), kLine)});
    // Draws the sweep count for the first time, without waiting for a notice.
    OBS_sweepChanged();
}

void RoleHistoryPreFightUI::refreshSuggestPowerLabel() {
    if (m_stageId.empty()) return;
    const int suggested = getStage().suggestFightScore;
    // markNumber is told whether the player's power reaches the suggested one. Equal powers count
    // as enough, just as they do in fight.
    const std::string line = "[fontColor=255#200#59]" + localizedCaption("suggestFightScore") +
                             markNumber(suggested, record().getVisualBattlePoint(true) >= suggested);
    bindChildren(m_rootNode, {showRichTextIn("fight-score-info-node", line, kLine)});
}

// Looks the stage up again in the current character's story and redraws everything from it. If the
// stage is no longer there, nothing valid is left to show, and the window closes.
void RoleHistoryPreFightUI::followRecord() {
    const auto& story = record().getRoleHistoryStageDataList(record().getCurRoleHistoryInfoId());
    const auto stage = std::ranges::find(story, m_stageId, &RoleHistoryStageData::stageId);
    const auto& windows = ModuleUI::s_waitingStack;
    // A sweep question counts only when it is the last window on the stack. It was filled from the
    // old numbers, so it has to be closed or refilled along with this window.
    auto* question = windows.empty() ? nullptr : dynamic_cast<FightSweepConfirmUI*>(windows.back().get());
    if (stage == story.end()) {
        if (question) question->closeWindowAtOnce();
        return closeWindowAtOnce();
    }
    m_team->followRecord();
    setStageInfo(m_stageId, clampedDifference(stage->maxEnterTimes, stage->curEnterTimes));
    if (question) fillQuestion(*question);
}

void RoleHistoryPreFightUI::enableUItouch(bool isEnabled) {
    m_team->setBoxTouchEnable(isEnabled);
    // Giving touch back must not revive a fight button that has no entries left.
    m_fightButton->setTouchEnabled(isEnabled && m_entriesLeft > 0);
}

void RoleHistoryPreFightUI::registerNeedToGuideNode() {
    m_parentGuideHelper->registerNodeToGuideMap(m_fightButton, "guide_enterFight", "guide_enterFight");
    m_team->attachToGuideParent(m_parentGuideHelper);
}

void RoleHistoryPreFightUI::OBS_sweepChanged() {
    if (m_rootNode)
        bindChildren(m_rootNode,
                     {showRichTextIn("sweepCountNode",
                                     localized("LC_SWEEP_LEFT_COUNT", record().getSweepCount()), kLine)});
}

// Callable once m_stageId names a configured stage, as the result is used without a check.
const SimpleInfo& RoleHistoryPreFightUI::getStage() const {
    return StageInfoConfigManager::getInstance()->getStageInfoByStageName(m_stageId)->simpleInfo;
}

// Makes the boxes and labels once. showDrops refills them whenever the stage or the record
// changes, so no new nodes pile up.
void RoleHistoryPreFightUI::addDropSlots() {
    Node* panel = ChildBinder(m_rootNode).g<Node*>("midAllNode");
    int number = 0;
    for (DropItem& drop : m_drops) {
        // The first slot uses the node drop1 for its box and the label drop1_0 for its name.
        const std::string place = createStringFromFormat("drop%d", ++number);
        drop = {ItemBoxWithText::createForPrefight(false),
                labelIn(panel, place + "_0", {.fontSize = 20, .outline = 3})};
        drop.box->setFrameWithFile("UI/Common/UI_Frame2.png");
        drop.box->m_longPressTime = 0;
        ChildBinder(panel).g<Node*>(place)->addChild(drop.box);
    }
}

// Takes the first reward of each of the three win lists. The set removes repeats, so lists
// beginning with A, A and B fill two boxes. There must be a slot for every distinct reward, which
// is three at most.
void RoleHistoryPreFightUI::showDrops() {
    std::set<std::string> rewards;
    for (const auto* list : {&getStage().winRewards1, &getStage().winRewards2, &getStage().winRewards3})
        if (!list->empty()) rewards.insert(list->front());
    // Clears every slot first, so that a stage with fewer drops leaves none of the earlier ones
    // visible.
    for (const DropItem& drop : m_drops) {
        drop.box->setVisible(false);
        drop.name->setString("");
    }

    ConfigDataManager& tables = *ConfigDataManager::getInstance();
    auto drop = m_drops.begin();
    for (const std::string& reward : rewards) {
        // A reward that cannot be shown does not use up its slot, and the next one takes it.
        if (!showAnyRewardInBox(*drop->box, reward)) continue;
        // The name goes into the separate label below, so the box's own text is emptied.
        drop->box->setItemName("");
        drop->box->setVisible(true);
        if (const ItemDataInfo* item =
                findRecord(tables.m_itemInfoMap, tables.getRewardInfoMapByName(reward).ItemId)) {
            drop->box->setIconWithFile(avatar2AvatarSmall(item->SrcName));
            drop->name->setString(localized(item->ItemName));
            drop->name->setColor(drop->box->getColorByLevel(-1));
        }
        ++drop;
    }
}

void RoleHistoryPreFightUI::fight() {
    const int suggested = getStage().suggestFightScore;
    // Enough power goes straight on. So does a playing drama, whatever the power, so the advice
    // does not cut into it.
    if (record().getVisualBattlePoint(true) >= suggested ||
        DramaManager::getGlobalDramaManager()->isDramaPlaying())
        return goOn();
    // The advice may pass null for itself, hence the test before closing it. The reference keeps
    // this window alive until the answer.
    ForceFightUI* advice = ForceFightUI::create(suggested, [window = RefPtr(this)](ForceFightUI* ignored) {
        if (ignored) ignored->closeWindow();
        window->goOn();
    });
    if (showWindow(advice)) advice->attachToGuideParent(m_parentGuideHelper);
}

void RoleHistoryPreFightUI::goOn() {
    // The stage id and the price are captured now, so the answer does not depend on what the
    // window shows by then. A refusal costs no energy and starts no battle.
    WebServersStages::enterStage(
        m_stageId, "history",
        [stageId = m_stageId, price = DeedEnergy(getStage().spExpend)](bool isOk) {
            if (!isOk) return;
            price.take();
            prepareModeBattle(StageType::RoleHistory).enterRoleHistoryStage(stageId);
        },
        false);
    // The guide moves on as soon as the request is sent and does not wait for the answer.
    finishGuideStep();
}

SweepRules RoleHistoryPreFightUI::getSweepRules() const {
    return {.tickets = record().getSweepCount(),
            .energy = record().getEnergyNum(),
            .energyPerRound = getStage().spExpend,
            .isLimited = true,
            .remainEnterTimes = m_entriesLeft};
}

void RoleHistoryPreFightUI::offerSweep() {
    FightSweepConfirmUI* question = FightSweepConfirmUI::create();
    if (!question) return;
    fillQuestion(*question);
    // The question is captured as a plain pointer, because a counted reference inside its own
    // handler would keep it alive forever. This window is held by reference, since the handler
    // calls it.
    question->sweepHandler = [window = RefPtr(this), question](bool isTen) {
        window->sweep(*question, isTen);
    };
    showWindow(question);
}

void RoleHistoryPreFightUI::fillQuestion(FightSweepConfirmUI& question) const {
    question.setRewards(listStageDrops(getStage()), DropFactor::of(isHardChosen()).factor);
    // Who has no tickets yet can buy some there.
    const int rounds = getSweepRules().roundsFor(SweepRules::kManyRounds);
    // When nothing can be swept now, for want of tickets for instance, the entries left are
    // offered instead, up to kManyRounds. With 2 entries and no tickets the question speaks of 2
    // rounds, not of none.
    question.setEnterTimes(rounds > 0 ? rounds : std::min(m_entriesLeft, SweepRules::kManyRounds));
}

void RoleHistoryPreFightUI::sweep(FightSweepConfirmUI& question, bool isTen) {
    // The rules are read afresh at the tap, since tickets, energy or entries may have changed
    // while the question stood open.
    const SweepRules rules = getSweepRules();
    const int rounds = rules.roundsFor(isTen ? SweepRules::kManyRounds : 1);
    if (!admitSweep(rules, rounds)) return;

    ValueMap request{{"sweepTimes", rounds},
                     {"stageName", m_stageId},
                     {"stageType", "history"},
                     {"historyRoleId", record().getCurRoleHistoryInfoId()}};
    const DropFactor drops = DropFactor::of(isHardChosen());
    drops.addTo(request);
    const CharacterData* leader = record().getCurRoleData(StageType::Normal, 0);
    // Power and level are noted before the request, so that the result window can compare them
    // with what the sweep brought.
    const FightSweepUI::DataParam before{.dropFactor = drops.factor,
                                         .roundCount = rounds,
                                         .oldBattlePoint = leader ? leader->getVisualBattlePoint() : 0,
                                         .oldLevel = GameRecord::getUserLevel()};
    // Both windows are held by reference until the reply. On failure the question stays open and
    // nothing is taken.
    WebServersCustom::sendCustomMsg(
        "stage/sweep", request,
        [window = RefPtr(this), question = RefPtr(&question), before,
         price = SweepPrice(rules.energyPerRound)](bool isOk, const Value& reply) {
            if (!isOk) return;
            question->closeWindow();
            FightSweepUI::DataParam result = before;
            result.rounds = readSweptRounds(reply.asList());
            // The energy is charged by the rounds in the reply, while the tickets in onSwept go by
            // the number asked for.
            price.take(result.rounds);
            window->onSwept(result);
        });
}

void RoleHistoryPreFightUI::onSwept(const FightSweepUI::DataParam& result) {
    record().addSweep(-result.roundCount);
    // Whichever chapters the map shows.
    reportSweep(m_stageId, false, result);
    // The tickets and the report above are due even if the window was closed during the request.
    // The rest just serves a window that is still on stage.
    if (!isRunning()) return;
    // With 5 entries left and 3 rounds swept, 2 remain. The floor keeps the count from going below
    // zero.
    setStageInfo(m_stageId, std::max(clampedDifference(m_entriesLeft, result.roundCount), 0));
    if (m_afterSweep) m_afterSweep();
    FightSweepUI* window = FightSweepUI::create();
    if (window) window->refreshData(result);
    addModuleUI(window);
}

}  // namespace Orvanta
