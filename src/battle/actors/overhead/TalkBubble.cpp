#include "battle/actors/overhead/TalkBubble.h"

#include "battle/world/scene/GameFrame.h"
#include "config/LocaleManager.h"
#include "core/labels/TTFLabelHelper.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"

namespace Orvanta {

bool TalkBubble::init(const std::string& textKey, float duration, float scale) {
    m_background = Sprite::create("UI/Common/talkBg.png");
    if (!m_background) return false;
    m_background->setAnchorPoint({});
    addChild(m_background, 0, "talkBg");

    const float width = m_background->getContentSize().width;
    Label* label =
        TTFLabelHelper::create("", 28, TextAlign::center, static_cast<int>(width), "fonts/fzmmt.ttf");
    if (!label) return false;
    TTFLabelHelper::setShrinkString(label, localized(textKey), std::fabs(scale) * width);
    label->setColor({45, 2, 11});
    addChild(label, 0, "talkLabel");
    m_label = label;

    turn(scale);
    runAction(actions::sequence({actions::delay(duration), actions::removeSelf()}));
    return true;
}

void TalkBubble::turn(float scale) {
    const Size size = m_background->getContentSize();
    m_background->setScaleX(scale);
    m_label->setPosition(size.width * scale / 2, size.height / 2);
}

void TalkBubble::cleanup() {
    Node::cleanup();
    GameFrame* frame = GameFrame::s_pCurFrame;
    if (!std::exchange(m_isOver, true) && frame)
        frame->setCurTalkEntNumInScreen(std::max(frame->getCurTalkEntNumInScreen() - 1, 0));
}

}  // namespace Orvanta
