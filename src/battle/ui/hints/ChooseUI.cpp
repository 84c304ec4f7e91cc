/*
 * Asks a drama's question with two answers and reports the chosen index to the drama manager.
 * init() lays out the question on the left and the answers beside it; a touch on an answer leads
 * to choose(), which also removes the dialog. With fewer than two options, or in self-play, the
 * first answer is chosen without a touch.
 */
#include "battle/ui/hints/ChooseUI.h"

#include "battle/world/drama/DramaManager.h"
#include "config/LocaleManager.h"
#include "core/base/SelfPlay.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/ScreenHelpers.h"
#include "core/layout/TouchHelpers.h"
#include "engine/director/Scheduler.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"

namespace Orvanta {
namespace {

constexpr float kZOrder = 1501;
constexpr float kFontSize = 30;
constexpr float kMargin = 25;
constexpr float kPrefixGap = 10;
constexpr float kGroupGap = 20;
constexpr Color3B kPrefixColor{255, 78, 0};
constexpr Color3B kOptionColor{255, 246, 0};

Label* addText(Node& parent, const std::string& text, const Color3B& color, float x) {
    Label* label = TTFLabelHelper::create(text, kFontSize, TextAlign::start, 0);
    label->setColor(color);
    label->setAnchorPoint({0, 0.5f});
    label->setPositionX(x);
    parent.addChild(label);
    return label;
}

// Draws one stroke for each line of text, as wide as the whole label. The strokes go to the
// label's parent, so the label must already have one.
void underline(Label& label) {
    const Rect box = label.getBoundingBox();
    for (int line = 0; line < label.getLineCount(); ++line) {
        Sprite* stroke = Sprite::create("UI/underline.png");
        if (!stroke) return;
        stroke->setColor(kOptionColor);
        stroke->setScaleX(box.size.width / stroke->getContentSize().width);
        stroke->setPosition(box.getMidX(), box.getMinY() + label.getLineBottom(line));
        label.getParent()->addChild(stroke);
    }
}

// Prefix and answer side by side, in a group as wide as both.
Label* addAnswer(Node& dialog, const std::string& prefixKey, const std::string& text) {
    Node* group = Node::create();
    dialog.addChild(group);
    const Label* prefix = addText(*group, localized(prefixKey), kPrefixColor, 0);
    Label* answer = addText(*group, text, kOptionColor, prefix->getContentSize().width + kPrefixGap);
    underline(*answer);
    // A prefix of 60, the gap of 10 and an answer of 100 make a group of 170.
    group->setContentSize({answer->getBoundingBox().getMaxX(), 0});
    return answer;
}

}  // namespace

bool ChooseUI::init(const std::string& question, const std::vector<std::string>& options) {
    m_letsTouchesThrough = true;
    // Even an empty list reports index 0, so the drama gets its answer.
    if (options.size() < 2) {
        chooseFirstSoon();
        return true;
    }
    // On a screen 960 wide the question ends by 25 + 288 = 313, before the answers begin at 320.
    addText(*this, localized(question), Color3B(), kMargin)->setMaxLineWidth(phoneSize.width * 0.3f);
    addAnswers(localized(options[0]), localized(options[1]));
    setPosition(0, phoneSize.height / 2);
    setAllGlobalZOrder(kZOrder);
    if (playsItself()) chooseFirstSoon();
    return true;
}

void ChooseUI::addAnswers(const std::string& first, const std::string& second) {
    Label* firstAnswer = addAnswer(*this, "Choose1:", first);
    Label* secondAnswer = addAnswer(*this, "Choose2:", second);
    makeChoosable(*firstAnswer, 0);
    makeChoosable(*secondAnswer, 1);

    Node* left = firstAnswer->getParent();
    Node* right = secondAnswer->getParent();
    left->setPositionX(phoneSize.width / 3);
    right->setAnchorPoint({1, 0});
    right->setPositionX(phoneSize.width - kMargin);
    // On a screen 960 wide the room is 935 - 320 = 615. Groups of 400 and 350 need 770 with the
    // gap, so both shrink to about 0.8; groups that fit keep their size.
    const float total = left->getContentSize().width + kGroupGap + right->getContentSize().width;
    const float room = right->getPositionX() - left->getPositionX();
    for (Node* group : {left, right}) group->setScale(std::min(room / total, 1.0f));
}

void ChooseUI::makeChoosable(Node& answer, int index) {
    TouchListener* listener = TouchListener::create();
    listener->onTouchBegan = [&answer](Touch* touch, Event*) { return isTouchOn(answer, touch); };
    listener->onTouchEnded = [this, &answer, index](Touch* touch, Event*) {
        // The touch has to begin and end on the answer. After a choice the dialog has no parent,
        // so a second finger cannot choose again.
        if (getParent() && isTouchOn(answer, touch)) choose(index);
    };
    events().addListener(listener, &answer);
}

// The drama is still busy with the command that asks.
void ChooseUI::chooseFirstSoon() {
    // The counted reference keeps the dialog alive until the call runs.
    scheduler().runOnMainThread([held = RefPtr<ChooseUI>(this)] { held->choose(0); });
}

void ChooseUI::choose(int index) {
    // Leaving the parent may drop the last other reference, so this one keeps the object alive to
    // the end of the method.
    const RefPtr<ChooseUI> held(this);
    DramaManager::getGlobalDramaManager()->onChoose(index);
    removeFromParent();
}

}  // namespace Orvanta
