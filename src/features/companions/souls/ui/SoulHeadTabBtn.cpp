/*
 * Builds one entry of the soul list from its layout, passes taps on to a callback, and shows or
 * hides the selection effect. The owner sets the soul id, name and callback after creation and
 * marks the selected entry through showSelect.
 */
#include "features/companions/souls/ui/SoulHeadTabBtn.h"

#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/ChildBinder.h"
#include "engine/armature/Armature.h"
#include "engine/layout/LayoutLoader.h"

namespace Orvanta {

bool SoulHeadTabBtn::init() {
    Node* root = LayoutPanel::init() ? layout_loader::load("UI/Soul/SoulTabNode.csb") : nullptr;
    if (!root) return false;
    addChild(root);
    Node* ground = nullptr;
    bindChildren(root, {
                           bind("labelBg_1", ground),
                           bindOptional("nameLabel", m_nameLabel),
                           bindOptional("arm_bg", m_selection),
                           onTap("touchBtn",
                                 [this] {
                                     if (m_callback) m_callback();
                                 }),
                       });
    // The entry is as large as its background plus 4 units of height, and the layout's root is
    // then moved to the middle of that size.
    const Size size = ground->getBoundingBox().size;
    setContentSize({size.width, size.height + 4});
    root->setPosition(getContentSize().width / 2, getContentSize().height / 2);
    if (m_selection) {
        m_selection->setVisible(false);
        // The animation has to be chosen by play before it can be held at its first frame.
        m_selection->getAnimation()->play("Xuanzhong2");
        m_selection->getAnimation()->gotoAndPause(0);
    }
    return true;
}

void SoulHeadTabBtn::showSelect(bool isSelected) {
    if (m_selection) m_selection->setVisible(isSelected);
}

void SoulHeadTabBtn::setNameLabel(const std::string& name) {
    if (m_nameLabel) m_nameLabel->setString(localized(name));
}

}  // namespace Orvanta
