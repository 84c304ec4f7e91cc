#pragma once

#include <string>
#include <unordered_map>

#include "core/base/SingletonExplicitCreate.h"
#include "features/characters/UnlockFromUI.h"
#include "record/types/Property.h"
#include "stages/StageType.h"

namespace engine {
class Scene;
}

namespace Orvanta {

struct RaidTeammateData;
struct StageInfo;

// The scenes between battles that other players walk through, too.
enum class UIWorldSceneType : int { RaidHub = 0, TrialsHub = 1, Town = 2, Guild = 3 };

// The stage session: the stage that the player is in, from its entry to the next one.
class StageGlobalInfoManager : public SingletonExplicitCreate<StageGlobalInfoManager> {
public:
    // A session begins; the one before is gone.
    static StageGlobalInfoManager* renew();
    // The present session, or a new one.
    static StageGlobalInfoManager* ensure();
    virtual void init();

    void enterStage(const std::string& stageName);
    // These three prepare a scene that is not shown yet; null when it can't be made. With the flag the third
    // leaves it to the caller to show the scene.
    Scene* enterPrologue();
    Scene* enterFirstStage();
    Scene* enterUIStage(const std::string& stageName, UIWorldSceneType type, bool isOnlyPrepared);

    // The first of the raid's teammates; an empty one when there is none.
    RaidTeammateData getRaidTmData() const;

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
