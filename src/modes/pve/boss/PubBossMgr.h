#pragma once

#include <functional>
#include <map>
#include <vector>

#include "core/base/Observable.h"
#include "core/base/Singleton.h"
#include "features/social/chat/IChatObserver.h"
#include "modes/pve/boss/IPubBossObserver.h"
#include "record/types/Property.h"
#include "record/types/PubBossBoardData.h"
#include "record/types/PubBossConfigData.h"
#include "record/types/PubBossStatusData.h"

namespace Orvanta {

class EntityObject;
struct NPCEntInfo;

// Boss types. A fort has only the two requests of a fight.
inline constexpr int kWorldBoss = 0;
inline constexpr int kGuildBoss = 1;
inline constexpr int kFortBoss = 999;

// The bosses that many players fight, each in a battle of their own: what the server last told of them, and
// every request about them.
class PubBossMgr : public Singleton<PubBossMgr>, public Observable<IPubBossObserver>, public IChatObserver {
public:
    // Why a request isn't sent: the same one is under way.
    static constexpr char kBusy[] = "ing";

    PubBossMgr();
    ~PubBossMgr() override;
    // The tables stay.
    void forgetPlayer();

    void loadConfigFromFile();
    void loadOnlineCfg(const JsonValue& config);
    void loadStatusCfgList(const JsonValue& rows);
    void loadFightCountCfgList(const JsonValue& rows);

    // These three make an empty entry for an unknown type.
    const PubBossConfigData& getCfg(int type) { return m_configs[type]; }
    PubBossStatusData& getStatusCache(int type) { return m_statusCache[type]; }
    const std::vector<PubBossBoardData>& getRankCache(int type) { return m_rankCache[type]; }

    // Of the player's next fight.
    PubBossFightCountCfg getFightCountCfg(int type);
    int getFreeFightColdTime(int type);
    int getForceFightCost(int type) { return getFightCountCfg(type).Cost; }
    CoinType getForceFightPriceType(int type) { return getFightCountCfg(type).PriceType; }
    // Whether a fight that starts now must be paid.
    bool isForceFight(int type);
    // Takes the price of a hasty fight from the record.
    bool trackingCost(int type);
    bool hasPubBossDrumbuff(int type) { return getStatusCache(type).drumbuff > 0; }

    // Each answers whether it has asked; none asks while its last request runs. The observers hear the
    // outcome.
    bool startHit(int type);
    bool hit(int type, int damage);
    bool getStatus(int type, const std::function<void(bool)>& done);
    bool buyDrumbuff(int type);
    // The first so many rows, page by page.
    bool getRank(int type, int count);

    // Makes the fighter as strong and as wounded as the boss is.
    bool applyBossAttr(int type, EntityObject* boss, const NPCEntInfo* info);
    void resetBossHp(int type);
    // Whether a boss that the player has fought has gone since the last question: its mail may have come.
    bool checkAndFetchGetMailInfo();

    void broadcastHitDamage(int type, int damage);
    void OBS_OnWorldMessage(Text text, ChatMessageType type, const ExtraInfo& sender,
                            bool isOwnEcho) override;

    // From 1; less without one.
    PROPERTY(int, FortSelfGuildRank, -1)

private:
    bool checkAndFetchGetMailInfo(int type);
    void onHit(int type, int damage, bool isOk, const std::string& error);
    void onDrumbuffBought(int type);
    void fetchRankPage(int type);
    void takeRankPage(int type, const std::vector<PubBossBoardData>& rows);
    void takeRankRow(int type, PubBossBoardData row);
    // Answers how many there were before it in this second.
    int countBroadcast();

    std::map<int, PubBossConfigData> m_configs;
    std::map<int, PubBossStatusData> m_statusCache;
    std::map<int, std::vector<PubBossBoardData>> m_rankCache;
    // Rows that are still to come.
    int rankPending = 0;
    int m_broadcastCount = 0;
};

}  // namespace Orvanta
