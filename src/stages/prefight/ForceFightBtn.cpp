/*
 * Sets up one shortcut button, whose picture and name are both chosen by a single look number
 * taken from its type. The layout must be loaded first, since the other methods use the button
 * found then without a null check.
 */
#include "stages/prefight/ForceFightBtn.h"

#include "config/LocaleManager.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/Places.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"

namespace Orvanta {

namespace {

// The number of each type's picture and name.
constexpr std::array kLooks{4, 5, 7, 3, 6, 0, 1, 2};
constexpr float kNameWidth = 100;
constexpr LabelLook kNameLook{.fontSize = 30, .color = {254, 223, 132}, .anchor = {0, 0.5f}};

}  // namespace

void ForceFightBtn::initAfterCSBLoaded() {
    OVUIProtocol::initAfterCSBLoaded();
    m_button = ChildBinder(this).g<Button*>("btn1");
    setContentSize(m_button->getBoundingBox().size);
    setAnchorPoint({0, 0});
}

void ForceFightBtn::setFFBtnBtpe(FFBtnType type) {
    // The enum value is an index into kLooks, so the two must keep the same order: Stone is 2,
    // kLooks[2] is 7, which gives Deploy_Icon7.png and FFightBtnName7.
    const std::string look = std::to_string(kLooks[static_cast<std::size_t>(type)]);
    ChildBinder(m_button)
        .g<Sprite*>("Deploy_Icon1_23")
        ->setPicture("UI/StageChoose/Deploy_Icon" + look + ".png");
    TTFLabelHelper::setShrinkString(labelIn(m_button, "charLevelNode", kNameLook),
                                    localized("FFightBtnName" + look), kNameWidth);
}

void ForceFightBtn::setEnabled(bool isEnabled) {
    m_button->setEnabled(isEnabled);
}

}  // namespace Orvanta
