#include "stages/prefight/ForceFightBtn.h"

#include "config/LocaleManager.h"
#include "core/labels/TTFLabelHelper.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"

namespace Orvanta {

namespace {

// The number of each type's picture and name.
constexpr std::array kLooks{4, 5, 7, 3, 6, 0, 1, 2};
constexpr float kNameWidth = 100;

}  // namespace

void ForceFightBtn::initAfterCSBLoaded() {
    OVUIProtocol::initAfterCSBLoaded();
    m_button = getChild<Button>("btn1");
    setContentSize(m_button->getBoundingBox().size);
    setAnchorPoint({0, 0});
}

void ForceFightBtn::setFFBtnBtpe(FFBtnType type) {
    const std::string look = std::to_string(kLooks[static_cast<std::size_t>(type)]);
    m_button->getChild<Sprite>("Deploy_Icon1_23")->setPicture("UI/StageChoose/Deploy_Icon" + look + ".png");
    TTFLabelHelper::setShrinkString(m_button->getChild<Label>("charLevelNode"),
                                    localized("FFightBtnName" + look), kNameWidth);
}

void ForceFightBtn::setEnabled(bool isEnabled) {
    m_button->setEnabled(isEnabled);
}

}  // namespace Orvanta
