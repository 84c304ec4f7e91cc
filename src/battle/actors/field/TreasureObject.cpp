#include "battle/actors/field/TreasureObject.h"

#include "battle/actors/field/TreasureSpecialRespond.h"
#include "battle/world/files/StageInfo.h"
#include "battle/world/model/scenery/ArmatureEnv.h"
#include "battle/world/model/scenery/EnvObjectTypes.h"
#include "engine/armature/Armature.h"

namespace Orvanta {

EnvObject* TreasureObject::createTreasureObject(const TreasurePutInfo* info) {
    const auto type = static_cast<EnvObjectTypes>(info->envEle.type);
    if (type != EnvObjectTypes::Armature && type != EnvObjectTypes::Particle) return nullptr;
    EnvObject* box = EnvObject::create(&info->envEle);
    if (!box) return nullptr;
    if (auto* animated = dynamic_cast<ArmatureEnv*>(box); animated && animated->getArmature()) {
        animated->setIsAnimPaused(true);
        animated->getArmature()->getAnimation()->play("Idle");
    }
    box->setSpecialRespond(TreasureSpecialRespond::create(*info, *box));
    box->setIsTreature(true);
    return box;
}

}  // namespace Orvanta
