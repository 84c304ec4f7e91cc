/*
 * Shows a new skill or aid in an animation while the battle is paused, then opens its button,
 * resumes the battle and lets waiting dramas go on. Both entry points end in letDramasGoOn(), so
 * the event is sent with or without an animation. The callbacks hold the layer by reference and
 * need it alive until they have run.
 */
#include "battle/ui/controls/UnlockEffect.h"

#include "battle/ui/controls/OperateLayer.h"
#include "battle/ui/results/SkillUnlockUI.h"
#include "battle/world/drama/DramaManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/CallLater.h"
#include "core/base/atMostOnce.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/ScreenHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"

namespace Orvanta {
namespace {

// Not at once: the drama that asks waits for the event only afterwards.
constexpr float kWithoutEffect = 0.1f;

void land(const UnlockEffect& effect, OperateLayer& layer) {
    effect.openButton();
    layer._resumeLogicAndController();
    audio_utils::playUISound("SkillUnlock");
}

void letDramasGoOn(const std::string& dramaName) {
    DramaManager& dramas = *DramaManager::getGlobalDramaManager();
    dramas.onUserEvent("unlockSkillBtnOk");
    if (!dramaName.empty()) dramas.startPlayWorldDrama(dramaName);
}

}  // namespace

void UnlockEffect::unlockEffectShow(OperateLayer& layer) const {
    layer.pauseLogicAndController();
    DramaManager::getGlobalDramaManager()->m_curGuideHelper = &layer;
    audio_utils::playUISound("gacha_pay");
    Armature* armature = createUnlockArmature(iconFile, titleKey);
    if (!armature) {
        // Callers build the effect as a temporary, so the callbacks copy it; a captured this would
        // dangle by the time they run.
        runAfter(layer, kWithoutEffect, [effect = *this, &layer] {
            land(effect, layer);
            letDramasGoOn(effect.dramaName);
        });
        return;
    }
    // The showBtn frame lands the effect, and the end of the animation does so too, in case that
    // frame never came. Through this guard the button opens and the battle resumes just once.
    const auto landOnce = atMostOnce([effect = *this, &layer] { land(effect, layer); });
    armature->getAnimation()->setFrameHandler(
        [effect = *this, &layer, landOnce](Armature* self, const std::string& event) {
            if (event == "showBtn") landOnce();
            if (event != "startMove") return;
            // The target is a point on the screen, while the move needs one in the layer.
            self->runAction(actions::moveTo(0.4f, layer.convertToNodeSpace(effect.target)));
            audio_utils::playUISound("dinggeskill");
        });
    armature->setPosition(phoneSize.width / 2, phoneSize.height / 2);
    layer.addChild(armature);
    playOnceAndRemove(*armature, kind == Kind::aid ? "Animation3" : "", [name = dramaName, landOnce] {
        landOnce();
        letDramasGoOn(name);
    });
    armature->setAllGlobalZOrder(kBattleUiZOrder);
}

void letUnlockEffectPass(OperateLayer& layer) {
    const auto end = [] { letDramasGoOn(""); };
    Armature* armature = createUnlockArmature("", "");
    if (!armature) {
        runAfter(layer, kWithoutEffect, end);
        return;
    }
    // Unseen, the animation still measures the time until the event.
    armature->setVisible(false);
    layer.addChild(armature);
    playOnceAndRemove(*armature, "", end);
}

}  // namespace Orvanta
