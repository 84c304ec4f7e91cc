/*
 * Builds one row from a layout with a fight and a hire button, whose taps go to the owner's two
 * callbacks. The setters look up their children by name in the layout that init loads, so init has
 * to succeed before they are called.
 */
#include "features/guild/goldmine/GoldMineWorkerItem.h"

#include "config/LocaleManager.h"
#include "core/labels/RichTextMarkup.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/ButtonBinding.h"
#include "engine/layout/LayoutLoader.h"
#include "features/guild/GuildLooks.h"
#include "player/items/ItemBoxWithText.h"

namespace Orvanta {

bool GoldMineWorkerItem::init() {
    constexpr auto kGold = ButtonWithLabel::ColorType::gold;
    if (!Widget::init()) return false;
    const auto calling = [](const std::function<void()>& callback) {
        // Refers to the member itself and not to a copy, so a callback set after init is still
        // found at the tap; an unset one does nothing.
        return [&callback] {
            if (callback) callback();
        };
    };
    m_layout = layout_loader::load("UI/GoldMine/GoldMineWorkItemNode.csb");
    if (!m_layout) return false;
    Node* ground = nullptr;
    bindChildren(m_layout,
                 {bind("bg", ground),
                  labelledButton("fight-btn", "id_mine_qiangzheng", kGold, calling(m_fightCallback)),
                  labelledButton("hire-btn", "id_mine_hire", kGold, calling(m_hireCallback))});
    addChild(m_layout);
    // The row takes the background's size as its own.
    setContentSize(ground->getBoundingBox().size);
    return true;
}

void GoldMineWorkerItem::setNameLabel(const std::string& name) {
    // Markup in a player's name could otherwise be read as formatting by the label.
    bindChildren(m_layout, {showText("name-richlabel", withoutMarkup(name))});
}

void GoldMineWorkerItem::setPower(int power) {
    bindChildren(m_layout, {showText("power-richlabel", localized("id_total_power_%d", power))});
}

void GoldMineWorkerItem::setIcon(const std::string& avatar) {
    auto* box = ChildBinder(m_layout).g<ItemBoxWithText*>("icon-ib");
    box->setIconWithFile(avatar2AvatarSmall(getMemberIconFile(avatar)));
    box->setFrameWithFile("UI/Common/Deploy_Jiesuo.png");
    box->setIconZOrderUp(true);
}

void GoldMineWorkerItem::setStatus(const std::string& text) {
    bindChildren(m_layout, {showText("status-richlabel", text)});
}

void GoldMineWorkerItem::refreshBtns(bool isDisabled) {
    // The flag is turned round, as the buttons are told whether they are available.
    for (const char* name : {"fight-btn", "hire-btn"})
        ChildBinder(m_layout).g<ButtonWithLabel*>(name)->setAvailable(!isDisabled);
}

}  // namespace Orvanta
