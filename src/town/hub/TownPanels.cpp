/*
 * Folding works on two panels that share one routine: it notes the wanted state, stops what the
 * node was doing, then scales or hides it. Three buttons flip the right panel, the bottom one, or
 * both. The fight button is wired apart from these, with its own press effect, and leads to the
 * choice of stages. Its hint bobs around the place it had in the layout.
 */
#include "town/hub/TownPanels.h"

#include "core/audio/audio_utils.h"
#include "core/layout/ChildBinder.h"
#include "engine/actions/Actions.h"
#include "engine/ui/Widget.h"
#include "server/ServerSession.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {
namespace {

// Longer than the folding and the arrow's turn, so that both have finished before the next tap
// counts.
constexpr long kFoldLock = 500;
constexpr float kFoldSeconds = 0.1f;
constexpr float kTurnSeconds = 0.2f;
constexpr float kPressedScale = 1.05f;
constexpr int kBobbingTag = 9443;
constexpr float kBobSeconds = 0.6f;
constexpr Vec2 kBob{0, 5};

}  // namespace

TownPanels::TownPanels(MainTownScene& town, Node& root, ButtonRig& buttons) {
    wireFolding(root, buttons);
    wireFight(town, *ChildBinder(&root).g<Node*>("botButtonNode/stageChooseNode"));
}

void TownPanels::wireFolding(Node& root, ButtonRig& buttons) {
    Node* allButton = nullptr;
    bindChildren(&root, {bind("rightAllNode", m_right.node), bind("buttomAllNode", m_bottom.node),
                         bind("allZoomBtn", allButton)});
    const auto flip = [](Panel& panel) { zoom(panel, !panel.isOpen, true); };
    const auto row = [](const char* name, const std::function<void()>& fold) {
        // The fold function is captured by copy, since the reference it came in by ends with this
        // call.
        const auto action = [fold] {
            audio_utils::playUISound("openlabel");
            fold();
        };
        return ButtonRig::Row{.path = name, .action = action, .lockMilliseconds = kFoldLock};
    };
    const auto flipBoth = [this, flip, allButton] {
        // The angle is taken before the flip: an open bottom panel is about to fold, so the arrow
        // turns to 180. Each panel flips from its own state, so if just one was open, they change
        // places.
        allButton->runAction(actions::rotateTo(kTurnSeconds, m_bottom.isOpen ? 180 : 0));
        flip(m_bottom);
        flip(m_right);
    };
    buttons.wire({row("rightZoomBtn", [this, flip] { flip(m_right); }),
                  row("buttomZoomBtn", [this, flip] { flip(m_bottom); }), row("allZoomBtn", flipBoth)});
}

void TownPanels::wireFight(MainTownScene& town, Node& fightNode) {
    Node* picture = nullptr;
    Widget* button = nullptr;
    bindChildren(&fightNode, {bind("fightArm", picture), bind("fightBtn", button),
                              bindOptional("click-me-hint-node", m_fightHint)});
    if (m_fightHint) {
        m_fightHint->setVisible(false);
        m_fightHintHome = m_fightHint->getPosition();
    }
    town.registerNodeToGuideMap(&fightNode, "guide_stageChooseEnter", "stageChooseEnter");
    // The picture's scale is read once at wiring and each event sets it from that value, so
    // repeated presses can't add up: 1 becomes 1.05 and then 1 again.
    button->addTouchEventListener([&town, picture, scale = picture->getScale()](Ref*,
                                                                                Widget::TouchEventType type) {
        if (type == Widget::TouchEventType::moved) return;
        const bool isEnabled = town.isEnableMainTownBtn();
        // A town whose buttons are off also comes through here, so a picture left enlarged by a
        // press goes back to its size.
        picture->setScale(isEnabled && type == Widget::TouchEventType::began ? scale * kPressedScale : scale);
        if (!isEnabled || type != Widget::TouchEventType::ended) return;
        audio_utils::playUISound("mainScene_fight");
        serverSession().uploadCacheWebserversOper([](bool) {});
        MainTownScene::enterStageChoose(nullptr, -1);
    });
}

void TownPanels::zoom(Panel& panel, bool isOpen, bool isAnimated) {
    // The state is noted even without a node, so later flips stay in step.
    panel.isOpen = isOpen;
    if (!panel.node) return;
    Node& node = *panel.node;
    // Without this, a fold still running would hide the panel at its end, even though it had just
    // been opened again.
    node.stopAllActions();
    if (!isAnimated) {
        node.setVisible(isOpen);
        // An interrupted fold may have left the node partly scaled.
        if (isOpen) node.setScale(1);
    } else if (isOpen) {
        node.setVisible(true);
        node.runAction(actions::scaleTo(kFoldSeconds, 1));
    } else {
        // Hiding comes last, so the shrinking is seen. The right panel shrinks to a tenth of its
        // height, the bottom one to a tenth of its width.
        node.runAction(actions::sequence(
            {actions::scaleTo(kFoldSeconds, panel.foldedScale.x, panel.foldedScale.y), actions::hide()}));
    }
}

void TownPanels::showFightHint(bool isShown) {
    if (!m_fightHint) return;
    m_fightHint->setVisible(isShown);
    if (!isShown) return m_fightHint->stopAllActions();
    // It is asked to show again while it already bobs; a second action would fight with the first
    // over the position.
    if (m_fightHint->getActionByTag(kBobbingTag)) return;
    // Both targets are measured from the stored home, not from where the hint stopped, so it
    // doesn't drift. From a home height of 100 it swings between 105 and 95, in 1.2 seconds a
    // round.
    Action* bobbing =
        actions::repeatForever(actions::sequence({actions::moveTo(kBobSeconds, m_fightHintHome + kBob),
                                                  actions::moveTo(kBobSeconds, m_fightHintHome - kBob)}));
    bobbing->setTag(kBobbingTag);
    m_fightHint->runAction(bobbing);
}

}  // namespace Orvanta
