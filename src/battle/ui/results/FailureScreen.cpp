/*
 * Runs the screen of a lost stage on a layout that has already been loaded. The constructor wires
 * the controls, plays the entrance and brings up the touch prompt; after that a touch anywhere or
 * one of three buttons can end the screen. Each of these ways passes beginLeaving first, so only
 * the first one is carried out. They all give up the yield and close the battle before going
 * elsewhere.
 */
#include "battle/ui/results/FailureScreen.h"

#include "battle/ui/BattleExits.h"
#include "battle/ui/controls/OperateLayer.h"
#include "battle/world/scene/GameFrame.h"
#include "config/LocaleManager.h"
#include "core/audio/AudioManager.h"
#include "core/base/SelfPlay.h"
#include "core/labels/OutlinedLabels.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/Places.h"
#include "core/layout/ScreenHelpers.h"
#include "core/layout/TouchHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "features/companions/souls/PvpInbreakHandler.h"
#include "record/GameRecord.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

using namespace actions;

namespace {

// The order of the checks decides: a live stage leads to town even when its mode has a home, and
// the map is the last resort, taken only when the PvP handler reports that it has not led back
// itself.
void goBackAfterDefeat() {
    const StageMode& mode = currentMode();
    if (mode.isLive) return goTo(BattleExit::town);
    if (mode.home) return goTo(*mode.home);
    if (!PvpInbreakHandler::comeBackFromPvpResult()) goToMapAfterResult();
}

}  // namespace

// Does not pass beginLeaving, since a caller may have no FailureScreen at all. The function given
// to the loading screen captures nothing, so it needs neither the host nor the screen when it
// runs.
void FailureScreen::leaveBattle(Node& host) {
    leaveBehindLoadingScreen(host, [] {
        forfeitYield();
        closeBattle();
        goBackAfterDefeat();
    });
}

FailureScreen::FailureScreen(Node& layer, Node& root)
    : m_layer(layer), m_rootNode(root), m_spokes(ChildBinder(&root).g<Node*>("revolvingBg")) {
    // Half a turn in two seconds, so one full turn takes four.
    m_spokes->runAction(repeatForever(rotateBy(2, 180)));
    ChildBinder(&root).g<Node*>("rebornBtn")->setVisible(false);
    addPowerUpButtons();
    hearTouches(root, [this] {
        stopDriverTap();
        onFailedExitBtnClicked();
    });
    // The layout starts one screen height too high, and the relative move brings it down by the
    // same amount, to 0.
    root.setPosition(0, phoneSize.height);
    root.runAction(easeElasticOut(moveBy(1, {0, -phoneSize.height})));
    AudioManager::getInstance()->playSoundEffectOnce("stageFailed", true);
    showGameOver();
    if (OperateLayer* controls = GameFrame::currentControls()) controls->setVisible(false);
}

// leadsTo builds one handler for each button. The window is captured by value, because the handler
// runs long after this method has returned.
void FailureScreen::addPowerUpButtons() {
    const auto leadsTo = [this](BattleExit window) {
        return [this, window] {
            if (!beginLeaving()) return;
            const auto leave = [window] {
                forfeitYield();
                closeBattle();
                goTo(window);
            };
            // This window is opened at once, while the other two are reached behind the loading
            // screen.
            if (window == BattleExit::dhammaWindow) return leave();
            leaveBehindLoadingScreen(m_layer, leave);
        };
    };
    Node* panel = ChildBinder(&m_rootNode).g<Node*>("powerUpNode");
    bindChildren(panel, {
                            showTextIn("noticeLabelNode", localized("id_powerUp_notice"), {.fontSize = 25}),
                            onTap("toCharBtn", leadsTo(BattleExit::equipWindow)),
                            onTap("toXinfaBtn", leadsTo(BattleExit::dhammaWindow)),
                            onTap("toPolicyBtn", leadsTo(BattleExit::petWindow)),
                        });
    panel->setVisible(GameRecord::getInstance()->getIsCompletedByGuideId("guide_completed"));
}

void FailureScreen::showGameOver() {
    letDriverTap();
    AudioManager::getInstance()->playSoundEffectOnce("game_over", true);
    m_layer.setColor(Color3B(255, 255, 255));

    // A layout without the label gets one under the same name, so the lines below work for both.
    auto* prompt = ChildBinder(&m_rootNode).optional<Label*>("tipsLabel");
    if (!prompt) {
        prompt = createOutlinedLabel("", 28);
        m_rootNode.addChild(prompt, 0, "tipsLabel");
    }
    prompt->setString(localized("id_touch_anywhere"));
    prompt->setPosition(phoneSize.width - 200, 30);
    prompt->runAction(repeatForever(sequence({fadeIn(0.66f), delay(1.33f), fadeOut(0.66f)})));

    Armature* title = loadArmature("UI/PvpLayer/Shibai.ExportJson", "Shibai");
    // The title comes last, so without its animation the prompt is already in place.
    if (!title) return;
    title->setPosition(m_spokes->getPosition());
    title->getAnimation()->playWithIndex(0);
    m_rootNode.addChild(title);
}

void FailureScreen::onFailedExitBtnClicked() {
    if (beginLeaving()) leaveBattle(m_layer);
}

}  // namespace Orvanta
