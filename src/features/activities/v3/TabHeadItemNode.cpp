#include "features/activities/v3/TabHeadItemNode.h"

#include "core/layout/ChildBinder.h"
#include "engine/ui/CheckBox.h"

namespace Orvanta {

void TabHeadItemNode::initAfterCSBLoaded() {
    OVUIProtocol::initAfterCSBLoaded();
    bindChildren(this, {bind("btn", m_button)});
    m_button->addEventListener([this](Ref*, CheckBox::EventType event) {
        if (event == CheckBox::EventType::selected && m_clickCallback) m_clickCallback();
    });
    setContentSize(m_button->getBoundingBox().size);
}

void TabHeadItemNode::setTitle(const std::string& title) {
    bindChildren(this, {showText("name-richlabel", title)});
}

void TabHeadItemNode::setChosen(bool isChosen) {
    m_button->setSelected(isChosen);
    m_button->setTouchEnabled(!isChosen);
}

}  // namespace Orvanta
