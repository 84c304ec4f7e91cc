#pragma once

#include "core/base/Singleton.h"
#include "record/json/Json.h"

namespace Orvanta {

struct TalentOnlineData;

// The tree of talents.
class TalentManager : public Singleton<TalentManager> {
public:
    void loadConfig();
    void loadOnlineConfig(const JsonValue& config);
    // The server's totals take the place of those kept here.
    void applyOnlineData(const TalentOnlineData& data);
    void incTalentPoint(int count);

    // What the open talents add to every character.
    int getAtk() const;
    int getDef() const;
    int getHp() const;
    int getSkill() const;
    int getTalentPoint() const;
    bool isMaxLevel() const;
};

}  // namespace Orvanta
