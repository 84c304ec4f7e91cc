#include "features/activities/missions/tasks/StageTasks.h"

#include "battle/world/scene/GameFrame.h"
#include "config/LocaleManager.h"
#include "config/reading/TableFiles.h"
#include "core/base/Chances.h"
#include "core/base/FindRecord.h"
#include "features/activities/missions/MissionManager.h"
#include "record/RecordHelper.h"
#include "record/StageRecordManager.h"
#include "record/types/StageTaskType.h"
#include "stages/session/CurrentStage.h"
#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {
namespace {

using Session = StageGlobalInfoManager;

constexpr int kFirstSlot = 1;
const TaskRandomParam kPassTheStage{
    .randomList = {StageTaskType::kPass}, .taskIdx = kFirstSlot, .hasTask = true, .isMain = true};

// What is found in this fight stands only in the pending copy of the stage's record.
bool hasAllTreasures(const Session& session) {
    const StageRecordInfo* attempt =
        findRecord(RecordHelper::getInstance()->m_tmpStageRecordInfos,
                   StageRecordManager::getInstance()->getRecordId(session.getStageName()));
    const StageInfo* stage = session.getStageInfo();
    return attempt && stage && attempt->getTreasureIds.size() >= stage->treasure.size();
}

bool hasSeenAllMaps(const Session& session) {
    const StageInfo* stage = session.getStageInfo();
    return stage && session.m_mapChanges >= std::ssize(stage->mapMapping);
}

bool isFulfilled(StageTaskRecord& task, const Session& session) {
    using namespace StageTaskType;
    const bool isWon = session.getIsStageSuccess();
    Mission& mission = task.mission;
    // clang-format off
    switch (static_cast<Type>(task.type)) {
        case kNoAid:         return isWon && session.m_assistSkillUses == 0;
        case kAllMaps:       return isWon && hasSeenAllMaps(session);
        case kAllTreasures:  return hasAllTreasures(session);
        case kKills:         return mission.isComplete(session.m_totalKills);
        case kNoDebuff:      return isWon && session.m_debuffsTaken == 0;
        case kNoHit:         return isWon && session.m_trapHitsTaken == 0;
        case kCombo:         return mission.isComplete(session.m_bestCombo);
        case kHealthLeft:    return isWon && mission.isComplete(static_cast<int>(session.m_hpRatioAtVictory * 100));
        case kNoRevival:     return isWon && session.m_revivals == 0;
        case kJob:           return isWon && mission.isComplete(session.m_playerJobType);
        case kTime:          return isWon && mission.isComplete(static_cast<int>(session.getStageUseTime()));
        case kNothingBroken: return isWon && session.m_signsDestroyed == 0;
        case kNoItem:        return isWon && session.m_itemUses == 0;
        case kNoBurst:       return isWon && session.m_ultimateUses == 0;
        case kPass:          return isWon;
    }
    // clang-format on
    return false;
}

StageRecordInfo* findStage(const std::string& stageName) {
    return StageRecordManager::getInstance()->getStageRecodeInfoByStageId(stageName);
}

StageTaskRecord* findCurrentTask(int slot) {
    const Session* session = findStageSession();
    StageRecordInfo* stage = session ? findStage(session->getStageName()) : nullptr;
    return stage ? findRecord(stage->m_tasks, slot) : nullptr;
}

void announce(StageTaskRecord& task, const std::string& caption) {
    task.isAutoUpdate = true;
    if (GameFrame* battle = GameFrame::s_pCurFrame)
        battle->showAlertBoard(caption + task.mission.getTitle(), "", 0, 0);
}

Mission* chooseByWeight(const std::vector<Mission*>& candidates) {
    std::vector<float> weights;
    for (const Mission* candidate : candidates) weights.push_back(candidate->weight);
    Mission* const* chosen = findRecordAt(candidates, ChooseProbability(weights));
    return chosen ? *chosen : nullptr;
}

}  // namespace

void StageTasks::loadCommonTasks() {
    forEachElement("data/mission/commonTask.xml", "info", [this](const TiXmlElement& element) {
        Mission task;
        task.loadConfig(&element);
        m_commonTable.emplace(task.m_type, task);
    });
}

void StageTasks::draw(const std::string& stageName, const std::map<int, TaskRandomParam>& slots) {
    StageRecordInfo* stage = findStage(stageName);
    if (!stage) return;
    std::set<int> drawnTypes;
    for (const auto& [slot, ownRule] : slots) {
        const TaskRandomParam& rule = slot == kFirstSlot ? kPassTheStage : ownRule;
        StageTaskRecord& task = stage->m_tasks[slot];
        if (!rule.hasTask) task.hasMission = false;
        if ((rule.isMain || task.isComplete) && drawInto(task, rule, drawnTypes))
            drawnTypes.insert(task.type);
    }
}

bool StageTasks::drawInto(StageTaskRecord& task, const TaskRandomParam& rule,
                          const std::set<int>& drawnTypes) {
    const bool isCommon = rule.commonProbability > drand48();
    Mission* chosen = isCommon ? chooseCommonTask(drawnTypes) : chooseOwnTask(rule);
    if (!chosen) return false;
    chosen->generateParam();
    task.type = chosen->m_type;
    task.mission = *chosen;
    task.isCommon = isCommon;
    task.hasMission = true;
    task.isComplete = false;
    task.nextTypes = {};
    if (!isCommon)
        for (std::size_t link = 1; link < rule.seqList.size(); ++link)
            task.nextTypes.push(rule.seqList[link]);
    return true;
}

Mission* StageTasks::chooseCommonTask(const std::set<int>& drawnTypes) {
    std::vector<Mission*> candidates;
    for (auto& [type, task] : m_commonTable)
        if (!drawnTypes.contains(type)) candidates.push_back(&task);
    return chooseByWeight(candidates);
}

Mission* StageTasks::chooseOwnTask(const TaskRandomParam& rule) {
    if (!rule.seqList.empty()) return findRecord(m_stageTable, rule.seqList.front());
    std::vector<Mission*> candidates;
    for (const int type : rule.randomList)
        if (Mission* task = findRecord(m_stageTable, type)) candidates.push_back(task);
    return chooseByWeight(candidates);
}

void StageTasks::check(const std::string& stageName) {
    StageRecordInfo* stage = findStage(stageName);
    const Session* session = findStageSession();
    if (!stage || !session) return;
    int position = -1;
    for (auto& [slot, task] : stage->m_tasks) {
        ++position;
        if (task.isComplete || !task.isAutoUpdate || !isFulfilled(task, *session)) continue;
        task.isComplete = true;
        // The script may put another task in its place.
        Mission done = task.mission;
        if (GameFrame* battle = GameFrame::s_pCurFrame) battle->onStageTaskSuccess(position, done.getTitle());
        MissionManager::getInstance()->addCompleteMisson(&done);
        followChain(slot, task);
    }
}

void StageTasks::followChain(int slot, StageTaskRecord& task) const {
    while (!task.nextTypes.empty()) {
        const Mission* next = findRecord(m_stageTable, task.nextTypes.front());
        task.nextTypes.pop();
        if (next) return change(slot, *next);
    }
}

void StageTasks::finish(int slot) {
    StageTaskRecord* task = findCurrentTask(slot);
    if (!task) return;
    task->isComplete = true;
    announce(*task, localized("Task Success:"));
}

void StageTasks::fail(int slot) {
    StageTaskRecord* task = findCurrentTask(slot);
    if (!task) return;
    task->isComplete = false;
    announce(*task, "Task Failed:");
}

void StageTasks::change(int slot, const Mission& model) {
    StageTaskRecord* task = findCurrentTask(slot);
    if (!task) return;
    task->isComplete = false;
    task->type = model.m_type;
    task->mission = {.m_type = model.m_type,
                     .m_strTarget = model.m_strTarget,
                     .m_countTarget = model.m_countTarget,
                     .target_cnt_a = model.target_cnt_a,
                     .target_cnt_b = model.target_cnt_b,
                     .desc = model.m_strTarget,
                     .title = model.m_strTarget};
    task->mission.generateParam();
    announce(*task, localized("New Task:"));
}

}  // namespace Orvanta
