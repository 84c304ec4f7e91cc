/*
 * Builds labels, sprites and small animations for the battle's screens, and helps them with
 * touches. Apart from the driver's taps, the functions keep no state: they return a new node or
 * work on one that they are given. The taps share FakeFighter's m_touchSeq, which letDriverTap and
 * stopDriverTap both advance.
 */
#include "battle/ui/ScreenPieces.h"

#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/NodeHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/armature/Armature.h"
#include "engine/armature/ArmatureDataManager.h"
#include "engine/armature/Bone.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "testing/autoplay/FakeFighter.h"

namespace Orvanta {

Label* createOutlinedLabel(const std::string& text, float fontSize, int outline) {
    Label* label = TTFLabelHelper::create(text, fontSize, TextAlign::center, 0);
    label->enableOutline(Color4B(0, 0, 0), outline);
    return label;
}

OrvantaRichLabel* createOutlinedRichLabel(const std::string& text, float fontSize, float width) {
    OrvantaRichLabel* label = TTFLabelHelper::createRichLabel("", fontSize, width);
    label->setDefaultOutLineSize(2);
    label->setAnchorPoint({0.5f, 0.5f});
    label->setString(text);
    return label;
}

Label* createNumberLabel(const std::string& text, float scale, const Vec2& anchor) {
    Label* label = Label::createWithBMFont("fonts/number.fnt", text);
    label->setScale(scale);
    label->setAnchorPoint(anchor);
    return label;
}

Sprite* createSprite(const std::string& file) {
    Sprite* sprite = Sprite::create(file);
    // An empty sprite in place of null lets callers, createIcon among them, use the result
    // unchecked.
    return sprite ? sprite : Sprite::create();
}

Sprite* createIcon(const std::string& file, float side) {
    Sprite* icon = createSprite(file);
    const Size size = icon->getContentSize();
    // A 200 by 100 picture with a side of 50 gets 50 / 200 = 0.25 and shows as 50 by 25. The 1.0f
    // keeps an empty sprite of size 0 from dividing by zero.
    icon->setScale(side / std::max({size.width, size.height, 1.0f}));
    return icon;
}

bool showOnBone(Armature& armature, const std::string& bone, Node* display) {
    Bone* holder = armature.getBone(bone);
    if (!holder) return false;
    holder->addDisplay(display, 0);
    holder->changeDisplayByIndex(0, true);
    return true;
}

void playThen(Armature& armature, const std::string& first, const std::string& next) {
    armature.getAnimation()->play(first, -1, 0);
    onMovementEnd(armature, [animation = armature.getAnimation(), first, next] {
        // The name test makes the handler act on the end of first alone, and not on that of next
        // or of a movement started in between.
        if (animation->getCurrentMovementName() == first) animation->play(next, -1, 1);
    });
}

void showFadingIn(Node& node, float seconds) {
    setAllCOE(&node);
    node.setVisible(true);
    node.setOpacity(0);
    node.runAction(actions::fadeIn(seconds));
}

void pulse(Node& node, float seconds) {
    node.runAction(
        actions::repeatForever(actions::sequence({actions::fadeOut(seconds), actions::fadeIn(seconds)})));
}

bool isTouchOn(const Node& node, const Touch* touch) {
    // In the node's own space its area starts at the origin, so its position and scale are already
    // accounted for.
    return Rect(Vec2(), node.getContentSize()).containsPoint(node.convertToNodeSpace(touch->getLocation()));
}

void hearTouches(Node& node, std::function<void()> began) {
    TouchListener* listener = TouchListener::create();
    listener->onTouchBegan = [began = std::move(began)](Touch*, Event*) {
        began();
        // False leaves the touch unclaimed, so listeners behind still get it.
        return false;
    };
    Node::events().addListener(listener, &node);
}

void letDriverTap() {
    if (FakeFighter::IsModeThree())
        FakeFighter::FakeTouchEventAtPos({600, 600}, ++FakeFighter::getInstance()->m_touchSeq);
}

void stopDriverTap() {
    // If letDriverTap passed 5 with its tap, this makes the counter 6, and the tap's number is no
    // longer the latest.
    if (FakeFighter::IsModeThree()) ++FakeFighter::getInstance()->m_touchSeq;
}

}  // namespace Orvanta
