#include "features/companions/pets/GemSlotBox.h"

#include "config/LocaleManager.h"
#include "config/records/ItemRecords.h"
#include "core/layout/ChildBinder.h"
#include "core/widgets/HintMark.h"
#include "engine/ui/Widget.h"
#include "features/companions/CompanionWindows.h"
#include "features/companions/pets/PetRules.h"

namespace Orvanta {

namespace {

constexpr char kHint[] = "boxNoticeArm";
constexpr Vec2 kHintPlace{42, 42};

}  // namespace

void GemSlotBox::showOpen(const PetSlot& slot) {
    const PetGemInfo* gem = findPetGem(slot.gemId);
    replacePicture(child("iconNode"), gem ? gem->itemData->SrcName : "");
    replacePicture(child("typeNode"), "UI/PetUI/SS_Type_" + std::to_string(slot.gemType) + ".png");
    child("lockInfoNode").setVisible(false);
    showHintMark(m_box, kHint, kHintPlace, hasGemToOffer(slot));
}

void GemSlotBox::showLocked() {
    child("iconNode").removeAllChildren();
    child("typeNode").removeAllChildren();
    m_box.removeChildByName(kHint);
    Node& lock = child("lockInfoNode");
    lock.setVisible(true);
    for (Node* part : lock.getChildren()) part->setVisible(part->getName() == "Suo_1");
}

void GemSlotBox::showNeededLevel(int level) {
    showLocked();
    for (Node* part : child("lockInfoNode").getChildren()) part->setVisible(true);
    bindChildren(&m_box, {showText("lockInfoNode/unlockLabel", localized("%d Level Unlock", level))});
}

void GemSlotBox::setHighlighted(bool isHighlighted) {
    for (const char* marker : {"selArm1", "selArm2"}) child(marker).setVisible(isHighlighted);
}

void GemSlotBox::setTapAction(std::function<void()> action) {
    bindChildren(&m_box, {onTap("btn", std::move(action))});
}

Widget* GemSlotBox::getButton() const {
    return ChildBinder(&m_box).g<Widget*>("btn");
}

Node& GemSlotBox::child(const char* name) const {
    return *ChildBinder(&m_box).g<Node*>(name);
}

}  // namespace Orvanta
