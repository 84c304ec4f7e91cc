#include "features/policy/PolicyColors.h"

#include "core/base/FindRecord.h"
#include "engine/actions/Actions.h"

namespace Orvanta {

Color3B getPolicyTint(LogicColorType color, const Color3B& unknown) {
    static constexpr std::array<Color3B, 5> kTints{
        {{166, 166, 166}, {255, 0, 0}, {255, 255, 0}, {0, 0, 255}, {0, 255, 0}}};
    const Color3B* tint = findRecordAt(kTints, static_cast<int>(color));
    return tint ? *tint : unknown;
}

void startPolicyBlink(Node& node, const Color3B& tint) {
    node.stopAllActions();
    node.setColor(tint);
    node.runAction(actions::repeatForever(
        actions::sequence({actions::tintTo(0.5f, {0, 0, 0}), actions::tintTo(0.5f, tint)})));
}

}  // namespace Orvanta
