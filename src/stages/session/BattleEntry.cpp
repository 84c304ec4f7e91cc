#include "stages/session/BattleEntry.h"

#include "app/platform/analytics/umengadapter.h"
#include "battle/actors/visuals/ArmatureCache.h"
#include "battle/world/scene/GameFrame.h"
#include "battle/world/script/LuaScriptEngine.h"
#include "config/StageInfoConfigManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/Logging.h"
#include "engine/base/StepTimer.h"
#include "engine/director/Director.h"
#include "engine/scene/Scene.h"
#include "modes/pvp/live/MultiPlayDelegate.h"
#include "record/RecordHelper.h"
#include "record/StageRecordManager.h"
#include "record/StringDefine.h"
#include "stages/MainRoad.h"
#include "stages/StageMode.h"
#include "stages/session/FightAnalytics.h"
#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {

namespace {

// The battle works on a copy of the stage's record, which counts only once the server has accepted the win.
void beginAttempt(StageGlobalInfoManager& session) {
    StageRecordManager& records = *StageRecordManager::getInstance();
    const std::string stageName = session.getStageName();
    records.setCurStageName(stageName);
    StageRecordInfo* stored = records.getStageRecodeInfoByStageId(stageName);
    if (!stored) return;
    stored->enterCount = clampedSum(stored->enterCount, 1);
    RecordHelper::getInstance()->m_tmpStageRecordInfos[records.getRecordId(stageName)] = *stored;
    session.setPrePassLevel(stored->passLevel);
}

void addCheckers(const StageInfo& stage) {
    for (const WinFailedParam& condition : stage.winFailed)
        GameFrame::s_pCurFrame->addWinFailedChecker(condition);
}

// The scene before may be a battle, whose end takes the scripts along: it goes first.
void startScriptLater(const std::string& script) {
    GameFrame::s_pCurFrame->scheduleOnce(
        [script, former = RefPtr(Director::instance().runningScene())](float) mutable {
            former = nullptr;
            if (!script.empty()) LuaScriptEngine::getInstance()->loadScript(script);
        },
        0.1f, "laterForChangeScene");
}

}  // namespace

Scene* BattleEntry::prepare(StageGlobalInfoManager& session) const {
    if (!describeStage(session)) return nullptr;
    if (!modeOf(type).isLive) MultiPlayDelegate::getInstance()->leaveForBattle();
    if (!isStory) ArmatureCache::getInstance()->clearWorldCache();
    if (restartsPages) umengadapter::restartPageStack(StringDefine::FIGHT_FIGHT_UI);
    _analysisWhenEnterGame(levelName.empty() ? stageName : levelName, type, session.getPrechooseItemId());
    if (isStory) beginAttempt(session);

    const StageInfo& stage = *session.getStageInfo();
    if (type == StageType::Normal && isCoinStage(stage)) session.setStageType(StageType::CoinStage);
    if (stageName == kDemoStage) session.setStageType(StageType::DemoStage);
    if (hasRoomMap) session.createTopologyNode();

    Scene* scene = GameFrame::createScene();
    if (!scene) return nullptr;
    loadFirstMap(session);
    startScriptLater(stage.stageScriptFile);
    return scene;
}

void BattleEntry::start(StageGlobalInfoManager& session) const {
    StepTimer timer("enterStage");
    Scene* scene = prepare(session);
    timer.start("enterStage switch scene");
    if (scene) Director::instance().replaceScene(scene);
    timer.stop();
}

bool BattleEntry::describeStage(StageGlobalInfoManager& session) const {
    session.setStageType(type);
    session.setStageName(stageName);
    const bool isOfChapter = isStory && type == StageType::Normal && stageName != kDemoStage;
    session.m_stageInfo =
        StageInfoConfigManager::getInstance()->getStageInfoByStageName(stageName, isOfChapter);
    if (hasFile(*session.m_stageInfo)) return true;
    LogError("the stage has no maps", stageName.c_str());
    return false;
}

void BattleEntry::loadFirstMap(StageGlobalInfoManager& session) const {
    const StepTimer timer("changeToWorld");
    const StageInfo& stage = *session.getStageInfo();
    if (checkers == Checkers::beforeMap) addCheckers(stage);
    session.changeToWorld(mapId.empty() ? stage.simpleInfo.enterMapId : mapId, stage.simpleInfo.enterPos,
                          tellsStory ? &stage : nullptr, keepsMusic);
    if (checkers == Checkers::afterMap) addCheckers(stage);
}

}  // namespace Orvanta
