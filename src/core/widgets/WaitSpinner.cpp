/*
 * Builds a hidden picture with a line of text below; show sets the text, starts the turning and
 * reveals both.
 */
#include "core/widgets/WaitSpinner.h"

#include "core/labels/TTFLabelHelper.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"

namespace Orvanta {

bool WaitSpinner::init() {
    m_picture = Sprite::create("UI/Juflower.png");
    m_text = TTFLabelHelper::create("", 28, TextAlign::center, 0);
    m_text->enableOutline(Color4B(0, 0, 0), 2);
    m_text->setPosition(0, -90);
    if (m_picture) addChild(m_picture);
    addChild(m_text);
    setVisible(false);
    return true;
}

void WaitSpinner::show(const std::string& text) {
    constexpr int kRotationTag = 99645;
    // The tag tells whether the picture already turns. Without this test each further show would
    // add a rotation and make it faster.
    if (m_picture && !m_picture->getActionByTag(kRotationTag)) {
        Action* rotation = actions::repeatForever(actions::rotateBy(2, 360));
        rotation->setTag(kRotationTag);
        m_picture->runAction(rotation);
    }
    m_text->setString(text);
    setVisible(true);
}

}  // namespace Orvanta
