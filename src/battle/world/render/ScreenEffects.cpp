#include "battle/world/render/ScreenEffects.h"

#include "battle/world/render/BattleArmatures.h"
#include "battle/world/scene/BattleScreen.h"
#include "core/layout/ArmatureHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/armature/ArmatureAnimation.h"
#include "engine/director/Director.h"

namespace Orvanta {

Armature* showAtScreenCenter(Node& frame, const std::string& file, const std::string& name,
                             float globalZOrder) {
    Armature* armature = createBattleArmature(file, name);
    if (!armature) return nullptr;
    armature->getAnimation()->playWithIndex(0);
    addAt(frame, armature, screenCentre(), globalZOrder);
    return armature;
}

void removeAfter(Node& node, float seconds) {
    node.runAction(actions::sequence({actions::delay(seconds), actions::removeSelf()}));
}

void showSpeedLines(Node& frame, float duration) {
    constexpr float kWide = 1.82626f;
    Armature* lines = showAtScreenCenter(frame, "texture/effect/common/speedline.csb", "speedline", 620);
    if (!lines) return;
    const Size screen = Director::instance().getWinSize(), own = lines->getContentSize();
    const Vec2 fit(screen.width / std::max(own.width, 1.0f), screen.height / std::max(own.height, 1.0f));
    lines->setScale(fit.x * kWide, fit.y * kWide);
    lines->runAction(actions::sequence({actions::scaleTo(duration / 2, fit.x, fit.y),
                                        actions::scaleTo(duration / 2, fit.x * kWide, fit.y * kWide),
                                        actions::removeSelf()}));
}

void showScreenArmature(Node& frame, const std::string& file, const std::string& name, const Vec2& position) {
    Armature* armature = createBattleArmature(file, name);
    if (!armature || !armature->getAnimation()->hasMovement(name)) return;
    addAt(frame, armature, position, kBoardZ);
    playOnceAndRemove(*armature, name);
}

}  // namespace Orvanta
