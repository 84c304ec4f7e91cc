/*
 * Compares the player's progress with a list of tutorials and plays those that are reached and not
 * yet completed, as scripted dramas in the town. The list is built anew on each call from the
 * record, the unlocked functions and the stage parameters. A player who hasn't got far enough in
 * the stages is led to the stage entrance when no guide drama is playing.
 */
#include "town/hub/TownGuides.h"

#include "app/start/ModeFlags.h"
#include "battle/world/drama/DramaManager.h"
#include "config/tables/ParameterTables.h"
#include "player/rules/GuideStatus.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "testing/autoplay/FakeFighter.h"

namespace Orvanta {
namespace {

struct Guide {
    const char* id;
    // The file's name, where it isn't the id.
    const char* drama;
    // Worked out when the list is built, so it doesn't follow progress made later.
    bool isReached;
};

// Reaching the stage itself is enough: with a parameter of 3, a highest unlocked stage of 3 passes
// and 2 doesn't. The second argument stands in when the table has no such parameter.
bool hasPassed(const char* stageParameter, float missing) {
    return static_cast<float>(StageRecordManager::getInstance()->getMaxUnlockStageIdx()) >=
           getFormulaParam(stageParameter, missing);
}

std::vector<Guide> getGuides() {
    const GameRecord& record = *GameRecord::getInstance();
    const auto ofFunction = [&record](const char* id, FuncUIType function, const char* parameter,
                                      float stage) {
        // Both are needed, the unlocked function and the stage; the drama's file has the same name
        // as the id.
        return Guide{id, id, record.getFuncIsUnlock(function) && hasPassed(parameter, stage)};
    };
    return {
        {"guide_out_name", "guide_out_editName", GameRecord::getUserLevel() > 1},
        ofFunction("guide_out_talent", FuncUIType::Talent, "guide_stageIdx_talent", 1),
        ofFunction("guide_out_2", FuncUIType::Character, "guide_stageIdx_charEquip", 2),
        ofFunction("guide_out_policy", FuncUIType::Policy, "guide_stageIdx_policy", 3),
        ofFunction("guide_out_gacha", FuncUIType::Gacha, "guide_stageIdx_gacha", 4),
        ofFunction("guide_out_dhamma1", FuncUIType::Dhamma, "guide_stageIdx_dhamma", 5),
        ofFunction("guide_out_reinforce", FuncUIType::EquipReinforce, "guide_stageIdx_reinforce", 6),
        {"guide_out_unlock", "guide_out_unlock",
         record.getIsCompletedByGuideId("guide_win_hard") && !record.isRepeatPlayerRole("Girl_by")},
    };
}

void play(GuideHelper& town, const std::string& drama) {
    DramaManager& dramas = *DramaManager::getGlobalDramaManager();
    dramas.m_curGuideHelper = &town;
    dramas.startPlayWorldDrama("data/drama/" + drama + ".txt");
}

}  // namespace

void startDueTownGuides(GuideHelper& town) {
    DramaManager& dramas = *DramaManager::getGlobalDramaManager();
    dramas.m_curGuideHelper = &town;
    // This comes before the early return, so it also happens when no tutorial is to start.
    FakeFighter::getInstance()->scheduleUpdate();
    if (dramas.isDramaPlaying() || isDebugMode || getIsGuideDramaDone()) return;
    dramas.stopPlayWorldDrama();
    for (const Guide& guide : getGuides()) {
        if (!guide.isReached || GameRecord::getInstance()->getIsCompletedByGuideId(guide.id)) continue;
        play(town, guide.drama);
        // The id points to a string literal, so the callback can keep it after the list is gone.
        dramas.m_dramaEndCallback = [id = guide.id] { GameRecord::getInstance()->setGuideStatus(id, true); };
    }
    // With the fallback of 6, a player whose highest stage is 5 is sent to the stage entrance, and
    // one at 6 is not.
    if (!hasPassed("needGuideXuanguanEnterStageIdx", 6) && !dramas.isPlayingGuideDrama())
        play(town, "guide_force_enterStage");
    dramas.setIsEnableAI(true);
}

}  // namespace Orvanta
