/*
 * Shows a fragment together with the piece of equipment it belongs to. `showTip` follows the
 * records from fragment to piece to kind, then fills the kept tooltip from top to bottom. The
 * order matters: the last step, `refreshEquipInfoPart`, also runs `relayout`, which measures the
 * texts set before it and then places the window.
 */
#include "features/equipment/tooltips/IconEquipFragmentTooltipUI.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/getRarityColor.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "features/equipment/EquipLookups.h"
#include "features/equipment/KeptNode.h"
#include "features/equipment/tooltips/EquipInfoTooltipUI.h"
#include "features/equipment/tooltips/EquipTexts.h"
#include "record/PlayerScoped.h"

namespace Orvanta {
namespace {

const PlayerScoped kForget(KeptNode<IconEquipFragmentTooltipUI>::forget);

// There is no owned piece here, so the null `equip` makes the power that of the kind, and the base
// of 0 makes each value line show a plain total. Set progress is counted on the leader's pieces
// for the same reason.
std::string describeKind(const EquipBaseDataInfo& kind) {
    using namespace equip_texts;
    std::string text = powerLine(IconEquipFragmentTooltipUI::getVisualBattlePoint(nullptr, &kind)) +
                       valueLine("Atk", 0, kind.Atk) + valueLine("Def", 0, kind.Def) +
                       valueLine("Hp", 0, kind.Hp) + valueLine("Skill", 0, kind.Skill) + effectLines(kind) +
                       jobLine(kind);
    if (const EquipSetInfo* set = findEquipSet(kind.equipSetId))
        text +=
            setProgress(*set, wearerOrLeader(nullptr), {.titleTag = "\n[F_fontColor=", .dividerShift = -13});
    return text;
}

}  // namespace

IconEquipFragmentTooltipUI* IconEquipFragmentTooltipUI::getInstance() {
    return KeptNode<IconEquipFragmentTooltipUI>::get();
}

void IconEquipFragmentTooltipUI::showTip(const std::string& fragmentId, const Vec2& world) {
    // Each lookup depends on the one before: the fragment's `relateId` names the piece's item, and
    // that item's id names the kind. If a link is missing, the tooltip is not even fetched and
    // whatever is on screen stays as it is.
    const ItemDataInfo* item = findItemRecord(fragmentId);
    const FragmentDataInfo* fragment = ConfigDataManager::getInstance()->getFragmentInfoByName(fragmentId);
    const ItemDataInfo* piece = fragment ? findItemRecord(fragment->relateId) : nullptr;
    const EquipBaseDataInfo* kind = piece ? findEquipKind(piece->ItemID) : nullptr;
    IconEquipFragmentTooltipUI* tooltip = item && kind ? getInstance() : nullptr;
    if (!tooltip) return;
    tooltip->refreshItemInfoPart(item);
    tooltip->refreshEquipHeadPart(piece, kind);
    tooltip->refreshEquipInfoPart(piece, world);
}

int IconEquipFragmentTooltipUI::getVisualBattlePoint(const EquipData* equip, const EquipBaseDataInfo* kind) {
    return EquipInfoTooltipUI::getVisualBattlePoint(equip, kind);
}

bool IconEquipFragmentTooltipUI::init() {
    if (!initWithLayout("UI/ShopUI/IconEquipFragmentTipNode.csb")) return false;
    bindChildren(
        m_rootNode,
        {bind("equip-node", m_equipNode), bind("equip-node/equip-name-label", m_equipNameLabel),
         bind("equip-node/desc-richlabel", m_equipDescLabel), bind("equip-node/kind-sprite", m_kindSprite)});
    return true;
}

void IconEquipFragmentTooltipUI::refreshItemInfoPart(const ItemDataInfo* fragment) {
    showItem(*fragment, "Idel");
}

void IconEquipFragmentTooltipUI::refreshEquipHeadPart(const ItemDataInfo* piece,
                                                      const EquipBaseDataInfo* kind) {
    m_equipNameLabel->setString(localized(piece->ItemName));
    m_equipNameLabel->setColor(getRarityColor(piece->Rarity));
    m_kindSprite->setPicture(equip_texts::partIcon(*kind));
}

void IconEquipFragmentTooltipUI::refreshEquipInfoPart(const ItemDataInfo* piece, const Vec2& world) {
    // Looked up again from the piece, so this step does not depend on the head part. Without a
    // kind the tooltip is neither filled nor placed.
    const EquipBaseDataInfo* kind = findEquipKind(piece->ItemID);
    if (!kind) return;
    m_equipDescLabel->setString(describeKind(*kind));
    relayout(world);
}

// Everything hangs down from the root's origin.
void IconEquipFragmentTooltipUI::relayout(const Vec2& world) {
    const float equipTop = m_descLabel->getBoundingBox().origin.y - 10;
    const float bottom = equipTop + m_equipDescLabel->getBoundingBox().origin.y;
    const Size size{m_background->getContentSize().width, std::abs(bottom) + 16};
    m_equipNode->setPositionY(equipTop);
    m_background->setContentSize(size);
    // Placed last, because the position depends on the final size.
    showAt(placeTooltip(world, size));
}

}  // namespace Orvanta
