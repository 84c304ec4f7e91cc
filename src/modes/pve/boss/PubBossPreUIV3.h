#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/base/LocalTriggerTimer.h"
#include "core/base/ObservesOnStage.h"
#include "core/windows/ModuleUI.h"
#include "modes/pve/ICloseEventSource.h"
#include "modes/pve/boss/BossDrum.h"
#include "modes/pve/boss/BossFigure.h"
#include "modes/pve/boss/BossRankList.h"
#include "modes/pve/boss/BossTeam.h"
#include "modes/pve/boss/PubBossMgr.h"

namespace engine {
class LoadingBar;
}

namespace Orvanta {

class ButtonWithLabel;

// Before the fight against a public boss: a tab of the hub for the world's, a window for the guild's.
class PubBossPreUIV3 : public ObservesOnStage<ModuleUI, PubBossMgr, IPubBossObserver>,
                       public GuideHelper,
                       public ICloseEventSource {
public:
    static PubBossPreUIV3* create(int bossType) { return createObject<PubBossPreUIV3>(bossType); }
    static PubBossPreUIV3* createForWorldBoss();
    // The first of those that exist, or null.
    static PubBossPreUIV3* getInstance() { return s_instance; }
    ~PubBossPreUIV3() override;

    using ModuleUI::init;
    bool init(int bossType);
    void onEnter() override;
    void update(float dt) override;
    void enableUItouch(bool isEnabled) override { m_isTouchEnabled = isEnabled; }
    void registerNeedToGuideNode() override;
    void followRecord();

    void OBS_OnStartHit(int type, bool isOk, const std::string& error) override;
    void OBS_OnHit(int type, bool isOk, const std::string& error) override;
    void OBS_OnGetRank(int type, bool isOk, const std::string& error) override;
    void OBS_OnGetStatus(int type, bool isOk, const std::string& error) override;
    void OBS_OnBuyDrumbuff(int type, bool isOk) override;
    void OBS_OnBroadcastDamage(const HitDamageBroadcastMsg& hit) override;

private:
    ChildBinding onGuardedTap(const std::string& name, std::function<void()> action);
    void showScenery();
    void showBoss();
    void showRanking(const std::vector<PubBossBoardData>& ranking);
    void startOver();
    void refreshState();
    void refreshBossHp();
    void refreshOwnRank();
    void refreshColdTime();
    void refreshBossTime();
    void refreshEachSecond();
    void onFightBtnClick();
    bool detectMoneyForFight();
    void tellRefusal(const std::string& error);
    void close();

    static inline PubBossPreUIV3* s_instance = nullptr;

    int m_bossType = 0;
    BossFigure m_figure;
    BossDrum m_drum;
    BossTeam m_team;
    BossRankList m_ranking{"UI/BossUI/BossDamageRankMiniNode.csb"};
    ButtonWithLabel* m_fightButton = nullptr;
    OrvantaRichLabel* m_hpLabel = nullptr;
    LoadingBar* m_hpBar = nullptr;
    OrvantaRichLabel* m_timeLabel = nullptr;
    OrvantaRichLabel* m_coldTimeLabel = nullptr;
    Node* m_coldTimeGround = nullptr;
    // Where the hits of others burst.
    Rect m_hitRegion;
    LocalTriggerTimer m_rankTimer{5};
    LocalTriggerTimer m_secondTimer{1};
    bool m_isTouchEnabled = true;
    bool m_wantsNewRanking = false;
    bool m_isShownOutOfHours = false;
};

// A burst that tells another player's hit, and goes.
void showBossboomEffect(Node& parent, const std::string& name, const std::string& damage,
                        const Vec2& position);

}  // namespace Orvanta
