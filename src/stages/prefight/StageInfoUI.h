#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "engine/scene/Layer.h"
#include "player/notices/IGlobalObserver.h"
#include "record/types/Property.h"
#include "stages/prefight/StageVisit.h"

namespace engine {
class Label;
}

namespace Orvanta {

class ButtonWithLabel;
class ChooseRoleNode;
class NpcStageFace;
class OrvantaRichLabel;
class PrefightLoadout;
class StageDrops;
class StageEnergy;
class StageEntries;
class StageFight;
struct StageInfo;

// Between the map and the battle: what a stage costs, asks and gives, and who will fight there.
class StageInfoUI : public Layer, public GuideHelper, public IGlobalObserver {
public:
    static StageInfoUI* create() { return createObject<StageInfoUI>(); }
    StageInfoUI();
    ~StageInfoUI() override;
    bool init() override;
    void update(float dt) override;
    void registerNeedToGuideNode() override;
    void OBS_energyChanged() override;
    void OBS_sweepChanged() override;
    void OBS_characterLevelChanged() override;

    // Nothing of the stage before stays.
    void setStage(const std::string& stageName);
    void enableUItouch(bool isEnabled);
    // A stage whose conditions the player doesn't meet can't be fought.
    void setLimitHint(bool isLimited);
    void refreshSuggestPowerLabel();
    // Picks the leader, for a layout without a team row.
    void onRoleChooseClick();

    const StageVisit& getVisit() const { return m_visit; }
    StageEntries& getEntries() const { return *m_entries; }
    PrefightLoadout& getLoadout() const { return *m_loadout; }
    const std::string& getChosenItemId() const;
    bool isEnergyHalved() const;

    PROPERTY(bool, isCanbeTouch, true)

private:
    void bindLayout();
    void bindTeamRow();
    void onLeaderChosen(int charInstanceId);
    void offerSweep();
    // False, and the main face shown, for a stage without a character of its own.
    bool refreshUseNpcUI(const StageInfo& stage);
    void showKind();
    void greetCoinStage();
    void showDrops(const StageInfo& stage);
    void showTasks(const StageInfo& stage);

    Node* m_mainFace = nullptr;
    // Null until a stage needs it.
    NpcStageFace* m_npcFace = nullptr;
    Label* m_titleLabel = nullptr;
    OrvantaRichLabel* m_suggestedPowerLabel = nullptr;
    OrvantaRichLabel* m_ownPowerLabel = nullptr;
    OrvantaRichLabel* m_sweepCountLabel = nullptr;
    std::array<OrvantaRichLabel*, 3> m_taskLabels{};
    ButtonWithLabel* m_fightButton = nullptr;
    ButtonWithLabel* m_teamFightButton = nullptr;
    ButtonWithLabel* m_sweepButton = nullptr;
    ChooseRoleNode* m_teamRow = nullptr;

    StageVisit m_visit;
    std::unique_ptr<StageDrops> m_drops;
    std::unique_ptr<StageEnergy> m_energy;
    std::unique_ptr<StageEntries> m_entries;
    std::unique_ptr<StageFight> m_fight;
    std::unique_ptr<PrefightLoadout> m_loadout;
};

}  // namespace Orvanta
