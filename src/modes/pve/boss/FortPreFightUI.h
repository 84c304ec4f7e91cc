#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "config/tables/FeatureTables.h"
#include "core/base/LocalTriggerTimer.h"
#include "core/base/ObservesOnStage.h"
#include "core/windows/ModuleUI.h"
#include "modes/pve/boss/BossFigure.h"
#include "modes/pve/boss/BossRankList.h"
#include "modes/pve/boss/BossTeam.h"
#include "modes/pve/boss/PubBossMgr.h"
#include "record/types/FortRankData.h"

namespace Orvanta {

// Before the attack on a fort: its boss, the guilds' ranking, the inspirations and the team.
class FortPreFightUI : public ObservesOnStage<ModuleUI, PubBossMgr, IPubBossObserver>, public GuideHelper {
public:
    static constexpr int kRankRows = 20;

    static FortPreFightUI* create() { return createObject<FortPreFightUI>(); }
    bool init() override;
    void initInfo(const FortData& fort);
    // The own guild's place counts from 1; less is none.
    void initRankInfo(const std::vector<FortScoreRankData>& ranking, int ownPlace);
    void refreshInspireInfo();
    void followRecord();

    void update(float dt) override;
    void registerNeedToGuideNode() override;
    void OBS_OnStartHit(int type, bool isOk, const std::string& error) override;

private:
    void showTimeLeft();
    void inspire();
    void fight();

    FortData m_fort;
    BossFigure m_figure;
    BossTeam m_team;
    BossRankList m_ranking{"UI/FortUI/FortRankNode.csb"};
    Node* m_fightButton = nullptr;
    LocalTriggerTimer m_secondTimer{1};
};

}  // namespace Orvanta
