/*
 * Shows a tick and a text, with the tick's visibility as the state itself: there is no flag beside
 * it. A layout without the tick's sprite reads as unchecked. The label is made on loading, so a
 * text can be set only after that.
 */
#include "core/widgets/CheckBoxWithLabel.h"

#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "engine/render/Sprite.h"

namespace Orvanta {

void CheckBoxWithLabel::initAfterCSBLoaded() {
    OVUIProtocol::initAfterCSBLoaded();
    m_checkedSprite = getChild<Sprite>("CheckedSprite");
    // A second call looks up the tick again but keeps the label and its text.
    if (m_textLabel) return;
    m_textLabel = TTFLabelHelper::createRichLabel("", 52, 99999);
    m_textLabel->setAnchorPoint(Vec2(0, 0.5f));
    m_textLabel->setDefaultOutLineColor(Color4B(0, 0, 0));
    m_textLabel->setDefaultOutLineSize(4);
    // Without this node in the layout the label hangs on the check box itself.
    Node* place = getChildByName("ContemtLabel");
    (place ? place : this)->addChild(m_textLabel);
}

void CheckBoxWithLabel::setChecked(bool checked) {
    if (m_checkedSprite) m_checkedSprite->setVisible(checked);
}

bool CheckBoxWithLabel::isChecked() const {
    return m_checkedSprite && m_checkedSprite->isVisible();
}

// The width is read here, so setMaxTextWidth has to come first; a later change doesn't refit the
// text.
void CheckBoxWithLabel::setTextStr(const std::string& text) {
    TTFLabelHelper::setShrinkString(m_textLabel, text, m_maxTextWidth);
}

}  // namespace Orvanta
