/*
 * Animates labels and nodes with short action sequences that run on the node itself. The growing
 * texts share playBomb, while the rising ones share playRise and take their node off the scene at
 * the end. The variants that play behind a text first hang a new node beside it, in the same
 * parent, and then let that node rise.
 */
#include "battle/ui/overlay/TextEffects.h"

#include "core/labels/OutlinedLabels.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"

namespace Orvanta {
namespace {

constexpr int kBombTag = 33452;
constexpr char kAfterTextName[] = "__rise_fadeout_after_text_effect";

// The new text is set at the peak: for a duration of 1, the label swells to 1.2 in 0.6 s, changes
// its text and is back at 1 after another 0.4 s. The tag lets a second call replace a running
// effect, so that two of them don't fight over the scale; a text still to be set by the first is
// then dropped.
void playBomb(Label& label, std::string text, float wait, float duration) {
    label.stopActionByTag(kBombTag);
    label
        .runAction(actions::sequence({actions::delay(wait), actions::scaleTo(duration * 0.6f, 1.2f),
                                      actions::call([&label, text] { label.setString(text); }),
                                      actions::scaleTo(duration * 0.4f, 1)}))
        ->setTag(kBombTag);
}

// The arrow takes half the time of a text.
void playRise(Node& node, float height, float timeShare) {
    // Two sequences run side by side. With a timeShare of 1 this one moves the node from 0.5 s to
    // 0.8 s and then removes it; the other starts to fade it 0.1 s into the move.
    node.runAction(
        actions::sequence({actions::delay(0.5f * timeShare), actions::moveBy(0.3f * timeShare, {0, height}),
                           actions::removeSelf()}));
    node.runAction(
        actions::sequence({actions::delay(0.6f * timeShare), actions::fadeOut(0.35f * timeShare)}));
}

// Needs a text that has a parent, which both callers check. The effect's left edge lands at the
// text's position plus its content width and the gap, so a text at x 100 that is 60 wide puts a
// gain with gap 5 at x 165.
void placeAfter(Node& text, Node& effect, float gap, int localZOrder) {
    effect.setAnchorPoint({0, 0.5f});
    effect.setPosition(text.getPosition() + Vec2(text.getContentSize().width + gap, 0));
    text.getParent()->addChild(&effect, localZOrder, kAfterTextName);
    effect.setAllGlobalZOrder(text.getParent()->getGlobalZOrder());
}

}  // namespace

void playBombGrowTextEffect(const std::string& prefix, Label* label, int from, int to, float duration) {
    label->setString(prefix + std::to_string(from));
    playBomb(*label, prefix + std::to_string(to), 0.5f, duration);
}

void playBombGrowTextNoWaitEffect(const std::string& prefix, Label* label, int from, int to, float duration) {
    label->setString(prefix + std::to_string(from));
    playBombGrowTextNoWaitEffect(prefix, label, to, duration);
}

void playBombGrowTextNoWaitEffect(const std::string& prefix, Label* label, int value, float duration) {
    playBomb(*label, prefix + std::to_string(value), 0, duration);
}

void playRiseFadeoutEffect(Node* label) {
    playRise(*label, 80, 1);
}

void playRiseArrowFadeoutEffect(Node* node) {
    playRise(*node, 15, 0.5f);
}

void playRiseFadeoutAfterTextEffect(Label* label, const std::string& prefix, int value) {
    if (!label->getParent()) return;
    // A gain still rising from an earlier call would overlap the new one. The arrow bears the same
    // name, so it can be the one that is taken away here.
    label->getParent()->removeChildByName(kAfterTextName);
    Label* gain = createOutlinedLabel(prefix + std::to_string(value), label->getFontConfig().size, 3);
    gain->setColor(Color3B(0, 255, 255));
    placeAfter(*label, *gain, 5, 0);
    playRiseFadeoutEffect(gain);
}

void playRiseUpArrowAfterTextEffect(Node* node) {
    Sprite* arrow = Sprite::create("UI/PvpLayer/Pvp_Up.png");
    if (!arrow || !node->getParent()) return;
    arrow->setScale(0.8f);
    placeAfter(*node, *arrow, 10, -1);
    playRiseArrowFadeoutEffect(arrow);
}

void playScaleOutInEffect(Node* node, float firstTime, float firstFactor, float secondTime,
                          float secondFactor) {
    // Read before the new scaling starts, as both targets are multiples of it: a node at 0.5 with
    // factors 1.2 and 1 goes to 0.6 and back to 0.5. A call in the middle of a running effect
    // counts from the scale reached so far.
    const float scale = node->getScale();
    node->stopAllActions();
    node->runAction(actions::sequence({actions::scaleTo(firstTime, scale * firstFactor),
                                       actions::scaleTo(secondTime, scale * secondFactor)}));
}

}  // namespace Orvanta
