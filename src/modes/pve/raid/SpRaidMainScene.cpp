/*
 * Builds the gates of both trials and opens the pre-fight window behind a tapped one. The gates
 * are made in registerGuideEnv, so the one the guide points at exists when it is registered. Each
 * gate's handler carries its trial and index on to the window.
 */
#include "modes/pve/raid/SpRaidMainScene.h"

#include "app/platform/analytics/PageEvents.h"
#include "config/LocaleManager.h"
#include "core/layout/NodeHelpers.h"
#include "core/windows/CommonAlerts.h"
#include "modes/pve/raid/SpecialRaidPreFightUI.h"
#include "stages/modes/TrialMode.h"

namespace Orvanta {

Scene* SpRaidMainScene::createScene() {
    return sceneOf(create());
}

void SpRaidMainScene::registerGuideEnv() {
    takeOverGuide();
    for (const bool isExp : {false, true})
        for (int index = 0; index < TrialMode::kSlots; ++index) _initEnterUI(isExp, index);
}

void SpRaidMainScene::_initEnterUI(bool isExp, int index) {
    const TrialMode& mode = isExp ? TrialMode::kExp : TrialMode::kCoin;
    // Names count from one, so index 0 takes the stage key followed by 1, while levelOf and the
    // handler keep counting from zero.
    Node* door = addGate({.name = mode.stageKey + std::to_string(index + 1),
                          .level = mode.levelOf(index),
                          .lockScale = 0.8f,
                          .enter = [this, isExp, index] { _enterSpRaidPrefight(isExp, index); },
                          .refuse = [] { showNotice(localized("id_raidEnter_level_lock")); }});
    if (isExp && index == 0) registerNodeToGuideMap(door, "guide_spStage1Enter", "spStage1Enter");
}

void SpRaidMainScene::_enterSpRaidPrefight(bool isExp, int index) {
    if (auto* window = showWindow(SpecialRaidPreFightUI::create(isExp, index)))
        window->attachToGuideParent(this);
    logEnterSpRaidPage("SpRaidMainScene");
}

}  // namespace Orvanta
