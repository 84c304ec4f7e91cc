#include "core/windows/PicRuleUI.h"

#include "engine/actions/Actions.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"
#include "engine/render/Sprite.h"

namespace Orvanta {

bool PicRuleUI::init() {
    if (!initWithLayout("UI/PetUI/ruleLayer.csb", {bind("rulePic", m_rulePic)})) return false;
    runAction(actions::sequence({actions::delay(0.5f), actions::call([this] { m_canClose = true; })}));

    TouchListener* listener = TouchListener::create();
    listener->setSwallowTouches(true);
    listener->onTouchBegan = [this](Touch*, Event*) { return m_canClose; };
    listener->onTouchEnded = [this](Touch*, Event*) {
        if (m_canClose) closeIfOnTop();
    };
    events().addListener(listener, this);
    setAllGlobalZOrder(1000);
    return true;
}

void PicRuleUI::changeRulePic(const std::string& file) {
    m_rulePic->setPicture(file);
}

void showRulePicture(const std::string& file) {
    if (PicRuleUI* page = showWindow(PicRuleUI::create())) page->changeRulePic(file);
}

}  // namespace Orvanta
