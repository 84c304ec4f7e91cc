/*
 * Draws the material slots of one manual and plays their effects. bind finds the boxes and
 * connects the taps; show then asks DhammaManager for the material and status of each slot and can
 * be repeated for any manual. Nothing about the selected manual is kept here, so the caller must
 * call show again after a change.
 */
#include "features/equipment/dhamma/DhammaSlots.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/base/FindRecord.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/NodeHelpers.h"
#include "engine/armature/Armature.h"
#include "engine/render/Sprite.h"
#include "features/equipment/GrowthEffects.h"
#include "features/equipment/ItemBoxLooks.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {
namespace {

struct StatusLook {
    const char* textKey;
    Color3B color;
    bool isGray;
};

// Equipped and NoSlot are absent on purpose of the lookup: showStatus then hides the text and
// leaves the icon in colour.
const std::map<DhammaSlotStatus, StatusLook> kStatusLooks{
    {DhammaSlotStatus::CanEquip, {"can equip", {30, 255, 0}, false}},
    {DhammaSlotStatus::Unobtainable, {"haven't", {255, 30, 0}, true}},
    {DhammaSlotStatus::CanSweep, {"can sweep", {255, 255, 0}, true}},
    {DhammaSlotStatus::CanGet, {"can get", {255, 255, 0}, true}},
    {DhammaSlotStatus::CanCombine, {"can combine", {30, 255, 0}, true}},
};

// An id without a material, as for an unused slot, hides the icon and leaves an empty frame.
void showMaterial(ItemBoxWithText& box, const std::string& id) {
    const MaterialDataInfo* material = ConfigDataManager::getInstance()->getMaterialInfoByName(id);
    box.getIcon()->setVisible(material);
    if (material) return showItemLook(box, *material->itemData);
    clearBox(box);
    box.setFrameWithFile(kEmptyFrame);
}

void showStatus(ItemBoxWithText& box, DhammaSlotStatus status) {
    const StatusLook* look = findRecord(kStatusLooks, status);
    // Set in both directions, since the same box may have been gray for the previous manual.
    setNodeGray(box.getIcon(), look && look->isGray);
    box.setInnerTextVisible(look);
    OrvantaRichLabel* label = box.getInnerLabel();
    if (!look || !label) return;
    label->setDefaultFontColor(look->color);
    label->setString(localized(look->textKey), true);
}

}  // namespace

void DhammaSlots::bind(Node* root, const std::function<void(int slot)>& tapped) {
    m_root = root;
    for (int slot = 0; slot < kDhammaSlotCount; ++slot) {
        ChildBinder{root}(&m_boxes[slot], "s-" + std::to_string(slot + 1) + "-ib");
        if (OrvantaRichLabel* label = m_boxes[slot]->getInnerLabel()) label->setScale(0.77f);
        m_boxes[slot]->getNameLabel()->setScale(0.98f);
        onBoxClick(*m_boxes[slot], [tapped, slot] { tapped(slot); });
    }
    // Taken before any effect runs, so that playFill gets the resting scale even while a box is
    // still swollen. The first box stands for all.
    m_baseScale = m_boxes.front()->getScale();
}

void DhammaSlots::show(int kind) const {
    const DhammaManager& manuals = *DhammaManager::getInstance();
    for (int slot = 0; slot < kDhammaSlotCount; ++slot) {
        ItemBoxWithText& box = *m_boxes[slot];
        // The manual counts from 1 and the slot from 0: the first slot of kind 1 is "dh_2_f_0".
        // Registering anew on each call ties the box to the manual now shown.
        NoticeManager::getInstance()->registerNode(
            "dh_" + std::to_string(kind + 1) + "_f_" + std::to_string(slot), &box, {2, 2});
        showMaterial(box, manuals.getSlotMaterialId(kind, slot));
        showStatus(box, manuals.getSlotStatus(kind, slot));
    }
}

void DhammaSlots::playFill(int slot) const {
    playFillEffect(*m_boxes[slot], slot, m_baseScale);
}

void DhammaSlots::flyInto(const Node& target, int count, const std::function<void()>& arrived) const {
    // The callback goes with the first material alone, so several materials don't report the
    // arrival several times. With a count of 0 nothing would fly and the callback wouldn't be
    // called.
    for (int slot = 0; slot < count; ++slot)
        flyMaterial(*ChildBinder(m_root).g<Armature*>("a" + std::to_string(slot + 1)), *m_boxes[slot], target,
                    slot == 0 ? arrived : nullptr);
}

}  // namespace Orvanta
