#include "core/layout/ChildBinder.h"
#include "engine/armature/Armature.h"
#include "engine/armature/ArmatureData.h"
#include "engine/base/Log.h"
#include "engine/layout/LayoutLoader.h"
#include "features/shop/gacha/GachaKind.h"
#include "testing/package/PackageCheck.h"

using namespace Orvanta;

namespace {

bool callsForResult(const Armature& summoner) {
    const auto& movements = summoner.getArmatureData()->movements;
    const auto call = std::ranges::find(movements, "Call", &engine::MovementData::name);
    return call != movements.end() &&
           std::ranges::count(call->events, "showResult", &engine::MovementEvent::name) > 0;
}

// Without the event what was drawn comes only when the movement has ended.
void checkSummoners(const std::string& file) {
    Node* scene = engine::layout_loader::load(file);
    if (!scene) return;
    for (const GachaType type : {GachaType::Normal, GachaType::Rare, GachaType::Vip}) {
        const std::string name = GachaKind::of(type).summoner;
        const auto* summoner = ChildBinder(scene).optional<Armature*>("ActionNode/" + name);
        if (summoner && summoner->getArmatureData() && !callsForResult(*summoner))
            engine::log(name + " lacks the movement Call with the event showResult");
    }
}

const PackageCheck kTavern("UI/GatyaUI/GatyaScene.csb", checkSummoners);

}  // namespace
