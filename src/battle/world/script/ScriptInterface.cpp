#include "battle/world/script/ScriptInterface.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/scene/GameFrame.h"
#include "battle/world/script/EntityObjectBinder.h"
#include "battle/world/script/EnvObjectBinder.h"
#include "battle/world/script/LuaBindings.h"
#include "battle/world/script/LuaScriptEngine.h"
#include "battle/world/script/RelativeMapLimit.h"
#include "battle/world/script/WorldBinder.h"
#include "config/SkillInfoReader.h"
#include "core/audio/AudioManager.h"
#include "core/base/Logging.h"
#include "core/text/TextHelpers.h"
#include "features/activities/missions/MissionManager.h"
#include "features/guild/GuildScene.h"
#include "record/GameRecord.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {

template <>
struct LuaReceiver<GameFrame> : LuaReceiver<void> {
    static GameFrame* find(lua_State*) { return GameFrame::s_pCurFrame; }
};

template <>
struct LuaReceiver<GameWorld> : LuaReceiver<void> {
    static GameWorld* find(lua_State*) { return GameFrame::currentWorld(); }
};

template <>
struct LuaReceiver<OperateLayer> : LuaReceiver<void> {
    static OperateLayer* find(lua_State*) { return GameFrame::currentControls(); }
};

// Tasks belong to a battle.
template <>
struct LuaReceiver<MissionManager> : LuaReceiver<void> {
    static MissionManager* find(lua_State*) {
        return GameFrame::s_pCurFrame ? MissionManager::getInstance() : nullptr;
    }
};

namespace {

using Text = const std::string&;

// Scripts count on whole numbers.
float getRandomFloat(float a, float b) {
    const float share = static_cast<float>(Random::draw()) * 0x1p-32f;
    return std::trunc(std::min(a, b) + std::abs(b - a) * share);
}

void shakeScreenWithAr(GameWorld& world, float time, float amplitudeX, float amplitudeY, float speed,
                       Text list, float x, float y) {
    world.shakeScreen(time, amplitudeX, amplitudeY, speed);
    std::vector<std::string> fields = splitToStringVector(list, ",");
    fields.resize(4);
    world.playWorldAnimation(fields[0], fields[1], fields[3], x, y);
}

void setCameraScale(GameWorld& world, float scale, float y, float duration) {
    world.scaleCameraWithNoHeroMove(world.getPlayer() ? world.getPlayer()->getPositionX() : 0, y, scale,
                                    duration);
}

void setActivate(GameWorld& world, Text name) {
    if (EntityObject* entity = world.getEntityByName(name)) return entity->setIsActivateEvent(true);
    LogError("setActivate", ("setActivate:not ent " + name).c_str());
}

void enterMapLimitState(GameWorld& world, float left, float right, float enterDelay, float noticeTime) {
    LogBehavior(
        createStringFromFormat("enterMapLimitState:minX:%.0f max:%.0f", std::trunc(left), std::trunc(right)) +
        GameFrame::s_pCurFrame->getBehaviorLogCharInfoMsg());
    world.enterMapLimitState(left, right, enterDelay, noticeTime);
}

void exitMapLimitState(GameWorld& world) {
    LogBehavior("exitMapLimitState" + GameFrame::s_pCurFrame->getBehaviorLogCharInfoMsg());
    world.exitMapLimitState();
}

void playMovie(Text name) {
    GameFrame* frame = GameFrame::s_pCurFrame;
    // A hub's scripts have their dramas, too, and may begin while the battle before still stands.
    if (frame && frame->isOfCurrentStage()) return frame->outcome().playDrama(name);
    DramaManager::getGlobalDramaManager()->startPlayWorldDrama(name);
}

bool checkGuideIsComplete(Text guideId) {
    const GameRecord* record = GameRecord::getInstance();
    for (int skill = 0; skill < 3; ++skill)
        if (guideId == "guide_unlock_skill" + std::to_string(skill + 1))
            return record->getCurSkillUnlockIdx() >= skill;
    return record->getIsCompletedByGuideId(guideId);
}

bool isGroupSkill(Text skillId) {
    const SkillCompositeInfo* skill = findSkill(skillId);
    return !skillId.empty() && skill && skill->skillType == "group";
}

void addBasics(LuaBindings& globals) {
    globals.add("print", [](Text text) { log(text); });
    globals.add("printInt", [](int number) { log(std::to_string(number)); });
    globals.add("getRandomInt", [](int a, int b) { return Random::between(std::min(a, b), std::max(a, b)); });
    globals.add("getRandomFloat", getRandomFloat);
    globals.add("setGlobalVar",
                [](Text name, int value) { LuaScriptEngine::getInstance()->setGlobalVar(name, value); });
    globals.add("getGlobalVar", [](Text name) { return LuaScriptEngine::getInstance()->getGlobalVar(name); });
    globals.add("playSoundEffectOnce",
                [](Text name, bool isUi) { AudioManager::getInstance()->playSoundEffectOnce(name, isUi); });
    globals.add("stopMusic", [] { AudioManager::getInstance()->stopMusic(); });
}

void addOutcomeAndBoards(LuaBindings& globals) {
    globals.add("win", [](GameFrame& frame) { frame.win(""); });
    globals.add("lose", [](GameFrame& frame) { frame.lose("", true, ""); });
    globals.add("doStageDoneScript", [](GameFrame& frame) { frame.outcome().finishStageScript(); });
    globals.add("stageTaskFinish", &MissionManager::stageTaskFinish);
    globals.add("stageTaskFailed", &MissionManager::stageTaskFailed);
    globals.add("changeStageTask", &MissionManager::changeStageTask);
    globals.add("showCenterWord", &GameFrame::showCenterWords);
    globals.add("showRoundTips", &GameFrame::showRoundTips);
    globals.add("showRoundTipsDelayTime", &GameFrame::showRoundTipsDelay);
    globals.add("removeRoundTips", &GameFrame::removeRoundTips);
    globals.add("showNoticeBoard", &GameFrame::showNoticeBoard);
    globals.add("hideNoticeBoard", &GameFrame::hideNoticeBoard);
}

void addWorld(LuaBindings& globals) {
    globals.add("setIsNeedShowGogogoAr", &GameWorld::setIsNeedShowGogogoAr);
    globals.add("removeGuidePoint", &GameWorld::removeGuidePointArm);
    globals.add("shakeScreen", &GameWorld::shakeScreen);
    globals.add("shakeScreenWithAr", shakeScreenWithAr);
    globals.add("enterSlowMotionState", &GameWorld::enterSlowMotionState);
    globals.add("setCameraScale", setCameraScale);
    globals.add("addWorldEffect", &GameWorld::addWorldEffect);
    globals.add("removeWorldEffect", &GameWorld::removeWorldEffect);
    globals.add("changeEnv", &GameWorld::changeEnv);
    globals.add("animObjPlayAnim", [](GameWorld& world, Text object, Text animation, bool loop) {
        world.animObjPlayAnim(object, animation, loop);
    });
    globals.add("setActivate", setActivate);
    globals.add("enterMapLimitState", enterMapLimitState);
    globals.add("enterMapLimitByRelativePos", enterMapLimitByRelativePos);
    globals.add("exitMapLimitState", exitMapLimitState);
    globals.add("addEntityByGroupId", &GameWorld::addEntityByGroupId);
    globals.add("addEntityByGroupIdDelay", &GameWorld::addEntityByGroupIdDelay);
}

void addTutorialAndDramas(LuaBindings& globals) {
    globals.add("unlockSkillBtnByIdx", &OperateLayer::unlockSkillBtnByIdx);
    globals.add("unlockAidRole", &OperateLayer::unlockAidRole);
    globals.add("playMovie", playMovie);
    globals.add("stopMovie", [] {});
    globals.add("playGuideMovie", [](GameFrame& frame, Text name) { frame.checkAndShowGuide(name.c_str()); });
    globals.add("checkGuideIsComplete", checkGuideIsComplete);
    globals.add("isGroupSkill", isGroupSkill);
}

void addHubNavigation(LuaBindings& globals) {
    globals.add("showTeamRaidUI", UIWorldScene::showTeamRaidPreFightUI);
    globals.add("showSpecialRaidUI", [] { MainTownScene::showSpecialRaidPreFightUI(false); });
    globals.add("showForgeUI", [] { MainTownScene::showForgeUI(false); });
    globals.add("showRandomShopUI", MainTownScene::showRandomShopUI);
    globals.add("showGachaUI", MainTownScene::showGachaUI);
    globals.add("showBagUI", [] { MainTownScene::showBagUI("MainTownScene"); });
    globals.add("showArenaPvpUI", MainTownScene::showArenaPvpUI);
    globals.add("showRaidUI", MainTownScene::showRaidUI);
    globals.add("showStudyRoomUI", MainTownScene::showStudyRoomUI);
    globals.add("showGuildUI", MainTownScene::showGuildUI);
    globals.add("showRankUI", MainTownScene::showRankUI);
    globals.add("showTiantiUI", [] { MainTownScene::showTiantiUI("MainTownScene"); });
    globals.add("showGuildHangup", GuildScene::showHangup);
    globals.add("showGuildShop", GuildScene::showShop);
    globals.add("showGuildDonate", GuildScene::showDonateFromEnvTouch);
    globals.add("showGuildMemberInfo", GuildScene::showMemberInfo);
    globals.add("showGuildPvp", GuildScene::showPvp);
    globals.add("showGuildBuild", GuildScene::showBuild);
    globals.add("showGuildBoss", GuildScene::showBoss);
}

void addSceneryClass(lua_State* state) {
    lua::pushNewClass(state, EnvObjectBinder::kClassName);
    LuaBindings methods(state);
    methods.add("changeSrc", &EnvObjectBinder::changeSrc);
    methods.add("playAnimation", &EnvObjectBinder::playAnimation);
    methods.add("playAnimationAndThenLoop", &EnvObjectBinder::playAnimationAndThenLoop);
    methods.add("dropItem", &EnvObjectBinder::dropItem);
    methods.add("onDie", &EnvObjectBinder::onDie);
}

void addEntityClass(lua_State* state) {
    lua::pushNewClass(state, EntityObjectBinder::kClassName);
    LuaBindings methods(state);
    methods.add("attack", &EntityObjectBinder::attack);
    methods.add("talk", &EntityObjectBinder::talk);
    methods.add("setToDie", &EntityObjectBinder::setToDie);
    methods.add("getMaxHP", &EntityObjectBinder::getMaxHP);
    methods.add("dropItem", &EntityObjectBinder::dropItem);
    methods.add("playAnimation", &EntityObjectBinder::playAnimation);
    methods.add("playAnimationAndThenLoop", &EntityObjectBinder::playAnimationAndThenLoop);
    methods.add("changeEmotion", &EntityObjectBinder::changeEmotion);
    methods.add("restoreEmotion", &EntityObjectBinder::restoreEmotion);
    methods.add("setSkillNameList", &EntityObjectBinder::setSkillNameList);
    methods.add("setNewAI", &EntityObjectBinder::setNewAI);
    methods.add("addTimer", &EntityObjectBinder::addTimer);
    methods.add("removeTimer", &EntityObjectBinder::removeTimer);
}

void addWorldClass(lua_State* state) {
    lua::pushNewClass(state, WorldBinder::kClassName);
    LuaBindings methods(state);
    methods.add("addTimer", &WorldBinder::addTimer);
    methods.add("removeTimer", &WorldBinder::removeTimer);
}

}  // namespace

void registerScriptInterface(lua_State* state) {
    addSceneryClass(state);
    addEntityClass(state);
    addWorldClass(state);

    lua_pushglobaltable(state);
    LuaBindings globals(state);
    addBasics(globals);
    addOutcomeAndBoards(globals);
    addWorld(globals);
    addTutorialAndDramas(globals);
    addHubNavigation(globals);
}

}  // namespace Orvanta
