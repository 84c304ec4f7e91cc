/*
 * Builds a list of stages from the tester's options and plays it entry by entry. A start builds
 * the tape, winds it to the resume name and enters the first stage that can be played; the end of
 * a battle is logged, counted a turn or two later, and followed by the next stage. These steps are
 * posted to later turns and run only while the same start is still playing. The counts in an entry
 * decide whether it is played again, and the name saved before each battle lets a later start
 * resume there.
 */
#include "testing/autoplay/StageTape.h"

#include "battle/ui/BattleExits.h"
#include "battle/world/scene/ResultDic.h"
#include "config/ConfigDataManager.h"
#include "core/windows/CommonAlerts.h"
#include "engine/director/Director.h"
#include "engine/scene/Scene.h"
#include "features/activities/missions/MissionManager.h"
#include "modes/pve/prepareModeBattle.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "record/storage/OnlineLocalStorage.h"
#include "server/downloads/OnlineFileCache.h"
#include "stages/MainRoad.h"
#include "stages/session/StageGlobalInfoManager.h"
#include "testing/autoplay/DriverSteps.h"
#include "testing/autoplay/FakeFighter.h"
#include "testing/autoplay/ResultLog.h"
#include "town/oldmenu/MainSceneNew.h"

namespace Orvanta {
namespace {

constexpr int kLastStage = 100;
constexpr int kHardPlays = 100;
constexpr int kHardRetries = 300;
const std::string kTower = "tianti";
const std::string kHardMark = "_Hard";

std::string savedNameOf(const StageTape::Record& entry) {
    // Hard "stage5" becomes "stage5_Hard", which serves both as resume name and as file name, and
    // tells it from the normal stage.
    return entry.hard ? entry.name + kHardMark : entry.name;
}

// The tape names a hundred stages, however many there are.
bool isInPackage(const StageTape::Record& entry) {
    // Floors are entered by number, so no stage file is looked for.
    if (entry.type == StageType::Tower) return true;
    const std::string stem = "data/stage/" + savedNameOf(entry);
    const auto exists = [](const std::string& file) {
        return OnlineFileCache::getInstance()->isFileExist(file);
    };
    return exists(stem + ".xml") || exists(stem + ".fsp");
}

void saveResumeName(const std::string& name) {
    OnlineLocalStorage::getInstance()->SetValueT(StageTape::kResumeKey, name, true);
}

int countTeam() {
    const std::vector<int>& lineup = GameRecord::getInstance()->getCurRoleIds(StageType::Normal);
    // Negative ids don't count as fighters.
    return static_cast<int>(std::ranges::count_if(lineup, [](int id) { return id >= 0; }));
}

}  // namespace

bool StageTape::start(const std::string& resumeName) {
    ResetTape();
    m_driver.resultLog().openForTape();
    // This must come before windTo, which writes to the current entry and so needs one.
    if (m_tape.empty()) return false;
    m_driver.m_faking = true;
    // Makes steps that an earlier start has posted stale; see post.
    ++m_starts;
    windTo(resumeName);
    loadRewardArmature();
    DoNextStage();
    return true;
}

void StageTape::ResetTape() {
    // One floor is played for each reward in the configuration. With none, the entry has 0 plays
    // and is passed over.
    const int floors = static_cast<int>(ConfigDataManager::getInstance()->m_towerRewardConfigMap.size());
    m_tape.clear();
    if (m_normalOn) addChapterStages(m_normalStart, {});
    if (m_hardOn) addChapterStages(m_hardStart, {.times = kHardPlays, .hard = true, .retries = kHardRetries});
    if (m_towerOn) m_tape.push_back({.type = StageType::Tower, .name = kTower, .times = floors});
    if (m_listOn)
        for (const std::string& name : m_driver.m_modeList)
            m_tape.push_back({.type = StageType::CoinRaid, .name = name});
}

void StageTape::addChapterStages(int& firstNumber, const Record& pattern) {
    // The number is a reference to the tape's own option, so the raised value stays there. From 98
    // the loop adds stage98, stage99 and stage100; above 100 it adds none.
    firstNumber = std::max(firstNumber, 1);
    for (int number = firstNumber; number <= kLastStage; ++number)
        m_tape.emplace_back(pattern).name = "stage" + std::to_string(number);
}

void StageTape::windTo(const std::string& resumeName) {
    const bool isTower = resumeName.starts_with(kTower);
    const auto entry = std::ranges::find(m_tape, isTower ? kTower : resumeName, savedNameOf);
    // An unknown or empty name starts the tape at its first entry.
    m_tapeIndex = entry == m_tape.end() ? 0 : entry - m_tape.begin();
    // During the first floor the name has no number yet.
    const bool hasFloor = isTower && resumeName.size() > kTower.size();
    // The 1 skips the colon: "tianti:7" sets 7 plays as done, so the run goes on at floor 7.
    // Unreadable or negative numbers become 0.
    current().played = hasFloor ? std::max(std::atoi(resumeName.c_str() + kTower.size() + 1), 0) : 0;
}

bool StageTape::DoNextStage() {
    for (; m_tapeIndex < m_tape.size(); ++m_tapeIndex) {
        // The index moves on only past entries that are played out or have no file, so an entry
        // with plays left is entered again.
        if (current().played >= current().times || !isInPackage(current())) continue;
        enter_stage();
        return true;
    }
    m_driver.m_faking = false;
    // A tape played to its end leaves nothing to resume.
    saveResumeName("");
    MainSceneNew::jumpToThisScene();
    return false;
}

void StageTape::enter_stage() {
    m_driver.speedUp();
    OnEnterStage();
    post([this] { enterBattle(); });
}

void StageTape::OnEnterStage() {
    showNotice("enter stage:" + current().name);
    saveResumeName(savedNameOf(current()));
}

void StageTape::enterBattle() {
    // Arms finish_stage for exactly one result.
    m_isInBattle = true;
    StageRecordManager::getInstance()->setCurSectionDif(current().hard ? SectionDifficulty::Hard
                                                                       : SectionDifficulty::Normal);
    switch (current().type) {
        case StageType::Normal:
            return enterChapterStage();
        case StageType::Tower:
            return enterFloor();
        case StageType::CoinRaid:
            return prepareModeBattle(StageType::Normal).enterRaidStage(current().name, StageType::CoinRaid);
        default:
            showNotice("unknown stage type");
    }
}

void StageTape::enterChapterStage() {
    const std::string& name = current().name;
    StageGlobalInfoManager& session = prepareModeBattle(StageType::Normal);
    turnToChapterOf(name);
    StageRecordManager::getInstance()->setCurStageName(name);
    // The tape may begin at any number, ahead of the player's own progress.
    StageRecordManager::getInstance()->unlockStage(name);
    const StageInfo& stage = chapterStage(name);
    // The suggested score is shared out over the team: 9000 for three fighters is 3000 each. The
    // lower limit of 1 prevents a division by zero when the lineup is empty.
    m_driver.m_advancePowerValue = stage.simpleInfo.suggestFightScore / std::max(countTeam(), 1);
    MissionManager::getInstance()->prepareStageTasks(name, stage);
    session.enterStage(name);
}

void StageTape::enterFloor() {
    GameRecord& record = *GameRecord::getInstance();
    StageGlobalInfoManager& session = prepareModeBattle(StageType::Normal);
    record.setCurRoleId(record.getCurRoleId(StageType::Normal, 0), StageType::Tower, 0);
    // Each floor gets a name of its own, such as "tianti:3", under which its result is logged.
    current().name = kTower + ":" + std::to_string(current().played);
    session.enterTianTiStage(current().played);
}

void StageTape::finish_stage(const ResultDic& result) {
    // The battle runs on for a turn, and may tell its end again.
    if (!std::exchange(m_isInBattle, false)) return;
    m_driver.resultLog().logTapeEntry(current().name, result);
    // Only the win flag is needed later, and it is copied because the result is a reference that
    // may not last until then.
    post([this, isWin = result.isWin] {
        silenceBattle();
        Director::instance().replaceScene(Scene::create());
        post([this, isWin] { OnFinishStage(isWin); });
    });
}

void StageTape::OnFinishStage(bool isWin) {
    FakeFighter::slowDown();
    // A loss uses up a retry first and counts as a play only when none is left. A hard stage with
    // 100 plays and 300 retries thus ends after 400 battles at most.
    if (!isWin && current().retries > 0)
        --current().retries;
    else
        ++current().played;
    DoNextStage();
}

void StageTape::post(std::function<void()> step) {
    // The playing flag alone wouldn't do: after a stop and a new start within one turn it is true
    // again, and the old step would run in the new tape. The number of the start tells them apart.
    inNextTurn([this, starts = m_starts, step = std::move(step)] {
        if (m_driver.m_faking && starts == m_starts) step();
    });
}

}  // namespace Orvanta
