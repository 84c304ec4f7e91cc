/*
 * Shows one picture of rules as a window: the layout is loaded first, then the picture is set, and
 * a tap closes the page.
 */
#include "core/windows/PicRuleUI.h"

#include "engine/render/Sprite.h"

namespace Orvanta {

bool PicRuleUI::init() {
    if (!initWithLayout("UI/PetUI/ruleLayer.csb", {bind("rulePic", m_rulePic)})) return false;
    swallowAllTouchEvent([this] { closeIfOnTop(); });
    return true;
}

void PicRuleUI::changeRulePic(const std::string& file) {
    m_rulePic->setPicture(file);
}

void showRulePicture(const std::string& file) {
    // Without a window there is nothing to set the picture on.
    if (PicRuleUI* page = showWindow(PicRuleUI::create())) page->changeRulePic(file);
}

}  // namespace Orvanta
