#pragma once

#include <string>

#include "engine/base/Value.h"
#include "server/transport/Done.h"

namespace Orvanta {

// Skills, talents, dhamma and fragments.
class WebServersSkills {
public:
    static void buySkillPoint(const Done<>& done);
    static void skillAdvance(int charInstanceId, const std::string& skillId, const Done<>& done);
    static void skillLevUpOnce(int charInstanceId, const std::string& skillId, const Done<>& done);
    static void activeTalent(const Done<const ValueMap&>& done);
    static void autoActiveTalent(const Done<const ValueMap&>& done);
    static void upgradeDhammaLevel(int kind, const Done<const ValueMap&>& done);
    static void autoUpgradeDhammaLevel(const Done<const ValueMap&>& done);
    static void equipDhammaSlot(int kind, int slot, const Done<>& done);
    static void forgeDhamma(int kind, const Done<>& done);
    static void combineMaterial(const std::string& id, const Done<>& done);
    static void makeItemByFragmentId(const std::string& fragmentId, const Done<>& done);
    static void upgradeEntStarLevelByFragmentId(const std::string& id, int instanceId, const Done<>& done);
};

}  // namespace Orvanta
