#pragma once

#include <vector>

#include "core/base/Singleton.h"
#include "record/json/Json.h"
#include "record/types/TalentNodeConfig.h"
#include "record/types/TalentOnlineData.h"

namespace Orvanta {

// The talents, which are activated one after another, and how far the server says the player is.
class TalentManager : public Singleton<TalentManager> {
public:
    void loadConfig();
    void loadOnlineConfig(const JsonValue& config);
    const std::vector<TalentNodeConfig>& getNodes() const { return m_nodes; }

    void applyOnlineData(const TalentOnlineData& data) { m_state = data; }
    void forgetPlayer() { m_state = {.index = 0}; }
    void incTalentPoint(int count);
    // Only tells the screens: the state comes from the server.
    bool activateCurNode();

    int getTalentPoint() const { return m_state.points; }
    // Of the next node; negative when the server has sent none.
    int getCurNodeIndex() const { return m_state.index; }
    bool isMaxLevel() const { return m_state.index >= static_cast<int>(m_nodes.size()); }
    // The next node, or null.
    const TalentNodeConfig* getCurNodeConfig() const;
    // Without a next one the last; null only without any.
    const TalentNodeConfig* getOnlineNodeConfig() const;

    bool checkCanActive() const;
    // Nothing but copper is missing.
    bool isNotOfEnoughMoney() const;
    // Of all the next nodes that points and copper pay for, and at least of one.
    int getAutoLevelUpCost() const;

    // What the active talents add to every character.
    int getAtk() const { return m_state.atk; }
    int getDef() const { return m_state.def; }
    int getHp() const { return m_state.hp; }
    int getSkill() const { return m_state.skill; }
    int getPower() const;

private:
    bool hasPointForNode() const { return m_state.points >= 1 && getCurNodeConfig(); }

    std::vector<TalentNodeConfig> m_nodes;
    TalentOnlineData m_state{.index = 0};
};

}  // namespace Orvanta
