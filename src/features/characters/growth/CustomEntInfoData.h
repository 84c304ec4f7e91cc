#pragma once

#include <string>

#include "config/GameTypes.h"

namespace Orvanta {

class RewardTooltipNode;
struct AidEntInfo;
struct CharacterEntInfo;
struct PolicyEntInfo;

// A member of a set, by its id: an aid, a formation entity or a character. It is looked up once.
class CustomEntInfoData {
public:
    explicit CustomEntInfoData(std::string id) : m_id(std::move(id)) {}

    // False when the tables don't know it.
    bool detect();
    bool _valid() const { return m_aid || m_policyEnt || m_character; }
    bool haveInstance();

    const std::string& getId() const { return m_id; }
    // -1 until `haveInstance` has found one.
    int getInstanceId() const { return m_instanceId; }
    // These tell what `detect` has found; else nothing, 0 and the type -1.
    std::string getIcon() const;
    int getRarity() const;
    ItemType getRoleType() const;
    void applyTooltip(RewardTooltipNode* tooltip) const;

private:
    void _detectInstance();

    std::string m_id;
    const CharacterEntInfo* m_character = nullptr;
    const AidEntInfo* m_aid = nullptr;
    const PolicyEntInfo* m_policyEnt = nullptr;
    int m_instanceId = -1;
    bool m_isDetected = false;
    bool m_isInstanceDetected = false;
};

}  // namespace Orvanta
