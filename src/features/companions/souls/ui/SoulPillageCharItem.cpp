/*
 * Shows one pillage target as a list row with name, power, avatar and a fight button. The row
 * knows nothing of the target itself: the tab fills it through the setters and supplies the fight
 * callback. The setters use the nodes bound in init, so init must have succeeded first.
 */
#include "features/companions/souls/ui/SoulPillageCharItem.h"

#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/RichTextMarkup.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/ButtonBinding.h"
#include "player/items/ItemBoxWithText.h"

namespace Orvanta {

bool SoulPillageCharItem::init() {
    Node* root = Widget::init() ? layout_loader::load("UI/Soul/SoulRobCharItem.csb") : nullptr;
    if (!root) return false;
    addChild(root);
    Node* ground = nullptr;
    bindChildren(root, {
                           bind("bg", ground),
                           bind("name-richlabel", m_nameLabel),
                           bind("power-richlabel", m_powerLabel),
                           bind("icon-ib", m_iconBox),
                           labelledButton("fight-btn", "id_lvduo", ButtonWithLabel::ColorType::gold,
                                          [this] {
                                              // Looked up at the tap, so the callback may be set
                                              // after init; without one the tap does nothing.
                                              if (m_fightCallback) m_fightCallback();
                                          }),
                       });
    // The row takes its background's size, so that the list can place the rows one after another.
    setContentSize(ground->getBoundingBox().size);
    return true;
}

void SoulPillageCharItem::setPlayerName(const std::string& name) {
    // Markup is removed so that tags in a player's name do not act as formatting, and the text is
    // shrunk to the label's width.
    TTFLabelHelper::setShrinkString(m_nameLabel, withoutMarkup(name), m_nameLabel->getAreaSize().x);
}

void SoulPillageCharItem::setPower(int power) {
    m_powerLabel->setString(localized("id_total_power_%d", power));
}

void SoulPillageCharItem::setIcon(const std::string& icon) {
    m_iconBox->setFrameWithFile("UI/Common/Deploy_Jiesuo.png");
    m_iconBox->setIconWithFile(avatar2AvatarSmall(icon));
    m_iconBox->setIconZOrderUp(true);
}

}  // namespace Orvanta
