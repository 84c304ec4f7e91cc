#pragma once

#include "core/base/Observable.h"
#include "features/policy/IPolicyRuleObserver.h"
#include "features/policy/PolicySlotCfg.h"
#include "record/json/Json.h"
#include "record/types/CharPropsData.h"

namespace Orvanta {

enum class StageType : int;

// The formation: which slots are open, and what lies on the boards of the team's three positions.
// Slot 0 is the centre, which holds the character itself.
class PolicyMgr : public Observable<IPolicyRuleObserver> {
public:
    static PolicyMgr* getInstance();

    void loadConfig(const JsonValue& config);
    void loadRecord(JsonValue& record, JsonAllocator& allocator);
    void onGameInited() { showActivedAidSlotLayer(); }
    // The slots' rules stay.
    void forgetPlayer();

    // A free slot opens when it is first asked about. All are false for a slot without a rule or a state.
    bool isSlotActived(int slot);
    bool checkSlotAndTryDirectActived(int slot) { return isSlotActived(slot); }
    void checkSlotAndTryDirectActiveAll();
    bool canUnlockSlot(int slot);
    bool isSlotPrevsActived(int slot);
    bool enabled() const { return true; }
    // Without the centre.
    int getActivedSlotCount();

    // True when the server is asked.
    bool requestActivePolicySlot(int slot);
    // Tells how a closed slot opens.
    void tryShowUnlockUIInPolicyLayer(int slot);
    void showUnlockByGold(int slot);
    void showUnlockByCopper(int slot);
    void showUnlockByStage(int slot);
    void showUnlockByTeamLevel(int slot);
    void showUnlockByVipLevel(int slot);
    void showUnlockByRoleCount(int slot);

    int getActivedAidSlotCount();
    bool hasNewActivedAidSlot() { return getActivedAidSlotCount() > m_knownAidSlotCount; }
    // The player knows of them now.
    void showActivedAidSlotLayer() { m_knownAidSlotCount = getActivedAidSlotCount(); }

    // For the position that the character holds in a team; empty when it holds none.
    const std::map<int, int>& getCharPolicyContentMap(int charInstanceId) const;
    const std::array<int, 4>& getCharPolicyColorNum(int charInstanceId) const;
    const CharPropsData& getPolicyProps(int position) const;
    // Each piece stays only at its first place.
    void fixedActivedPolicy(StageType);
    // Whether the piece lies on another board than the edited one.
    bool curEditMutexWithOther(int pieceInstanceId) const;

    // By team position: what the board adds, as the server says; its matched red, yellow, blue and green
    // lines; the instance id on each of its slots.
    std::array<CharPropsData, 3> m_policyProps;
    std::array<std::array<int, 4>, 3> m_policyColorNums{};
    std::array<std::map<int, int>, 3> m_policyMaps;
    // The team position whose board is being edited.
    int m_curEditIdx = 0;

private:
    // Null for a slot without a rule or a state.
    const PolicySlotCfg* findRule(int slot) const;

    std::vector<PolicySlotCfg> m_slotRules;
    // Above 0: open.
    std::vector<int> m_slotStates;
    int m_knownAidSlotCount = 0;
};

}  // namespace Orvanta
