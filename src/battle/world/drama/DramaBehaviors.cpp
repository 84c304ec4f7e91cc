#include "battle/world/drama/DramaBehaviors.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/world/drama/DramaCall.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/drama/WorldDramaCommand.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/GameFrame.h"
#include "record/StringDefine.h"

namespace Orvanta {

namespace {

using Need = DramaBehaviorTable::Need;

// They lay an overlay of their own over the screen.
constexpr std::string_view kShownGuides[] = {"showGuideById", "showGuideTalk", "showIntroTalk",
                                             "showGuidePic"};
// They wait for an event or a choice, whatever their statement says.
constexpr std::string_view kSelfEnding[] = {
    "showChoose",        "waitEvent",     "waitEventFree",          "testAutoCreateEquip",
    "testBuyEnergy",     "testBuyCopper", "testAutoReinforceEquip", "testBuyShopItem",
    "doDhammaForgePhase"};

// They tell and show, and leave the battle as it is.
constexpr std::string_view kOnlyTelling[] = {"addCover",
                                             "delCover",
                                             "showScreenDark",
                                             "stageDarkInQuick",
                                             "stageDarkOutQuick",
                                             "stageDarkInSlow",
                                             "stageDarkOutSlow",
                                             "showCenterWord",
                                             "showScreenAni",
                                             "showAlert",
                                             "showNoticeBoard",
                                             "dramaTalk",
                                             "setTalkFace",
                                             "delayTime",
                                             "playSoundEffectOnce",
                                             "showGodEquipUI",
                                             "showRenameUI",
                                             "showFirstChargeUI",
                                             "talk",
                                             "talkWithImage",
                                             "thinkWithImage",
                                             "thinkWithAnim",
                                             "interactionTalk",
                                             "interactionTalkWithSound",
                                             "changeEmotion",
                                             "playAnim",
                                             "castSkill",
                                             "playAnimInStartLoopMode",
                                             "shakeScreen",
                                             "enterSlowMotionState",
                                             "guideWait",
                                             "showGuidePoint",
                                             "setCircleClipArea",
                                             "moveCameraWithDis",
                                             "setDramaCanSkip"};

const DramaBehaviorTable* findIn(const DramaBehaviorTables& tables, const std::string& behavior) {
    for (const DramaBehaviorTable& table : tables)
        if (table.behaviors.contains(behavior)) return &table;
    return nullptr;
}

const DramaBehaviorTable* findTable(const DramaLogicData& statement) {
    if (statement.object == "worldGuide") return findIn(guideBehaviors(), statement.behavior);
    if (statement.object == "dramaManager") return findIn(managerBehaviors(), statement.behavior);
    if (statement.object != "world") return findIn(entityBehaviors(), statement.behavior);
    const DramaBehaviorTable* table = findIn(battleBehaviors(), statement.behavior);
    return table ? table : findIn(storyBehaviors(), statement.behavior);
}

bool raisesWaitLayer(const DramaLogicData& statement) {
    if (statement.object == "worldGuide") return std::ranges::count(kShownGuides, statement.behavior) == 0;
    return statement.object == "dramaManager";
}

const std::string& entityNameOf(const std::string& object) {
    if (object == "realPlayer") return StringDefine::WORLD_PLAYER_NAME;
    const bool hasDouble = DramaManager::getGlobalDramaManager()->m_isMovieMainPlayerMode;
    return hasDouble && object == StringDefine::WORLD_PLAYER_NAME ? StringDefine::WORLD_FAKE_PLAYER_NAME
                                                                  : object;
}

bool isMet(Need need, const DramaCall& call) {
    switch (need) {
        case Need::Nothing:
            return true;
        case Need::Frame:
            return call.frame;
        case Need::World:
            return call.world;
        case Need::Controls:
            return call.controls;
        case Need::Guide:
            return call.guide;
        case Need::Entity:
            return call.entity;
    }
    return false;
}

}  // namespace

void runDramaBehavior(WorldDramaCommand& command) {
    const DramaLogicData& statement = command.getDramaData();
    if (raisesWaitLayer(statement)) DramaCommand::showWaitUI();
    const DramaBehaviorTable* table = findTable(statement);
    if (!table) return;

    DramaCall call{command,
                   statement.params,
                   GameFrame::s_pCurFrame,
                   GameFrame::currentWorld(),
                   GameFrame::currentControls(),
                   DramaManager::getGlobalDramaManager()->m_curGuideHelper};
    if (table->need == Need::Entity && call.world)
        call.entity = call.world->getEntityByName(entityNameOf(statement.object));
    if (isMet(table->need, call)) return table->behaviors.find(statement.behavior)->second(call);
    if (table->need == Need::Guide) command.waitForTarget();
}

bool isKnownDramaBehavior(const DramaLogicData& statement) {
    return findTable(statement);
}

bool doesDramaStatementLast(const DramaLogicData& statement) {
    const auto isIn = [&](const auto& behaviors) {
        return std::ranges::count(behaviors, statement.behavior) > 0;
    };
    return !isIn(kOnlyTelling) && !isIn(kShownGuides) && !isIn(kSelfEnding);
}

bool canDramaStatementEnd(const DramaLogicData& statement) {
    const auto waitsForVoice = [&](std::string_view behavior, std::size_t index) {
        return statement.behavior == behavior && index < statement.params.size() &&
               statement.params[index].strValue == "yes";
    };
    return statement.waitFor != WAIT_NONE || std::ranges::count(kSelfEnding, statement.behavior) > 0 ||
           waitsForVoice("dramaTalk", 3) || waitsForVoice("interactionTalkWithSound", 13);
}

}  // namespace Orvanta
