#pragma once

#include "core/base/ObservesOnStage.h"
#include "core/windows/ModuleUI.h"
#include "modes/pve/boss/BossRankList.h"
#include "modes/pve/boss/PubBossMgr.h"

namespace Orvanta {

// Who has done the most damage to a public boss.
class PubBossRankUI : public ObservesOnStage<ModuleUI, PubBossMgr, IPubBossObserver> {
public:
    static PubBossRankUI* create(int bossType) { return createObject<PubBossRankUI>(bossType); }
    using ModuleUI::init;
    bool init(int bossType);
    void onEnter() override;
    void update(float) override { m_ranking.syncRankData(1); }

    void OBS_OnGetRank(int type, bool isOk, const std::string& error) override;
    void OBS_OnGetStatus(int type, bool isOk, const std::string& error) override;

private:
    void showRanking();
    void showOwnRank();

    int m_bossType = 0;
    BossRankList m_ranking{"UI/BossUI/BossDamageRankNode.csb"};
};

}  // namespace Orvanta
