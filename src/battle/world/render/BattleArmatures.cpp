#include "battle/world/render/BattleArmatures.h"

#include "battle/actors/visuals/ArmatureCache.h"
#include "engine/armature/Armature.h"

namespace Orvanta {

Armature* createBattleArmature(const std::string& file, const std::string& name) {
    ArmatureCache::getInstance()->addWorldCache(file, "");
    return Armature::create(name);
}

}  // namespace Orvanta
