/*
 * Plays the short motions of the growth windows: a box swelling when filled, a material flying to
 * its target, and a general pulse. Each one first stops the node's running actions and sets its
 * scale or position anew, so a repeated call starts from a known state.
 */
#include "features/equipment/GrowthEffects.h"

#include "core/layout/ArmatureHelpers.h"
#include "core/layout/NodeHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"

namespace Orvanta {
namespace {

constexpr float kEffectZOrder = 1001;

// An item box is drawn around its origin.
Vec2 placeOf(const Node& box, const Node& space) {
    // Goes through world space because the box and the flying node may have different parents.
    return space.convertToNodeSpace(box.convertToWorldSpace({0, 0}));
}

Action* callIfSet(std::function<void()> step) {
    return actions::call([step = std::move(step)] {
        // Calling an empty std::function would throw, so steps that were not given are passed over
        // here.
        if (step) step();
    });
}

}  // namespace

void playFillEffect(Node& box, int slot, float baseScale) {
    const std::string name = "__aef_" + std::to_string(slot);
    auto* light = box.getParent()->getChild<Armature>(name);
    // The light is kept under the box's parent by name, "__aef_2" for slot 2, and used again at
    // the next fill. If loading fails, the box still swells.
    if (!light && (light = loadArmature(kGrowthEffectFile, "Xf_Zb"))) {
        light->setPosition(box.getPosition());
        box.getParent()->addChild(light, 0, name);
    }
    if (light) {
        light->setAllGlobalZOrder(kEffectZOrder);
        light->getAnimation()->play("Animation1");
    }
    box.stopAllActions();
    box.setScale(baseScale);
    box.runAction(actions::sequence({actions::delay(0.13f), actions::scaleTo(0.07f, baseScale * 1.05f),
                                     actions::scaleTo(0.33f, baseScale)}));
}

void flyMaterial(Armature& material, const Node& slot, const Node& target, std::function<void()> arrived) {
    // The material must already have a parent, as both ends of the flight are worked out in that
    // parent's space.
    const Node& space = *material.getParent();
    material.stopAllActions();
    material.setAllGlobalZOrder(kEffectZOrder);
    material.setPosition(placeOf(slot, space));
    material.runAction(
        actions::sequence({actions::delay(0.65f), actions::moveTo(0.45f, placeOf(target, space))}));
    // The flight is over after 0.65 + 0.45 = 1.1 seconds, but `arrived` hangs on the animation,
    // not on the move.
    playToEnd(material, "Jinjie1", std::move(arrived));
}

void playPulse(Node& node, const Pulse& pulse) {
    node.stopAllActions();
    node.setScale(pulse.baseScale);
    // A factor of 1.2 on a base scale of 0.5 peaks at 0.6. Stopping the node's actions before the
    // end also drops the steps still to come.
    node.runAction(actions::sequence(
        {actions::scaleTo(pulse.outSeconds, pulse.baseScale * pulse.factor), callIfSet(pulse.atPeak),
         actions::scaleTo(pulse.backSeconds, pulse.baseScale), callIfSet(pulse.atEnd)}));
}

}  // namespace Orvanta
