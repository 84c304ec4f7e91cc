#pragma once

#include <string>
#include <unordered_map>

#include "core/SingletonExplicitCreate.h"
#include "features/characters/UnlockFromUI.h"
#include "record/Property.h"
#include "stages/StageType.h"

namespace Orvanta {

struct StageInfo;

// The stage session: the stage that the player is in, from its entry to the next one.
class StageGlobalInfoManager : public SingletonExplicitCreate<StageGlobalInfoManager> {
public:
    void enterStage(const std::string& stageName);

    PROPERTY(StageType, StageType, StageType::Normal)
    PROPERTY(std::string, StageName, {})
    // The magic item that the player takes along; empty for none.
    PROPERTY(std::string, PrechooseItemId, {})
    // What this win is.
    PROPERTY(bool, IsFirstPass, false)
    PROPERTY(bool, IsFirstThreeStarPass, false)
    // Kills by the enemy's type id.
    std::unordered_map<std::string, int> m_killEnemyTypeCounts;
    PROPERTY(UnlockFromUI, CharUnlockFromUI, UnlockFromUI::Unset)

    // The stage's file; null before a stage is entered.
    const StageInfo* getStageInfo() const { return m_stageInfo; }

private:
    const StageInfo* m_stageInfo = nullptr;
};

}  // namespace Orvanta
