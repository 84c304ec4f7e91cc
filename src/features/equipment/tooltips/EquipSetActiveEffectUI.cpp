/*
 * Builds the window for one equipment set. `init` fills in the title, the effects and up to four
 * piece boxes, then raises the window just above the shared dark mask, which `onEnter` lifts and
 * `onExit` puts back. The list of pieces starts with the worn ones, and a box's place in that
 * order alone decides whether it is drawn as missing. A tap on a missing piece opens a window of
 * ways to get it. Both ways out, a touch here and a link followed there, send the drama manager
 * the same closing event.
 */
#include "features/equipment/tooltips/EquipSetActiveEffectUI.h"

#include "app/Navigation.h"
#include "battle/world/drama/DramaManager.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/getRarityColor.h"
#include "core/layout/NodeHelpers.h"
#include "core/text/TextHelpers.h"
#include "core/windows/DarkMaskLayer.h"
#include "engine/actions/Actions.h"
#include "features/equipment/EquipLookups.h"
#include "features/equipment/ItemBoxLooks.h"
#include "features/equipment/tooltips/EquipTexts.h"
#include "features/items/ItemReverseLinkUI.h"

namespace Orvanta {
namespace {

// The layout has this many boxes, "1-ib" to "4-ib"; lists of pieces are kept within it.
constexpr std::size_t kMostPieces = 4;
constexpr float kMaskZOrder = 3000;

DramaManager& dramas() {
    return *DramaManager::getGlobalDramaManager();
}

void tellClosed() {
    dramas().onUserEvent("equipSetEffectLayerClosed");
}

// Those that are worn come first.
std::vector<std::string> listPieces(const EquipSetInfo& set, std::vector<std::string> ids) {
    // Fills the places after the worn pieces with other kinds of the same set; a negative index
    // from `isInVector` means that the kind is not listed yet.
    for (const auto& [id, kind] : ConfigDataManager::getInstance()->m_equipInfoMap) {
        if (kind.equipSetId == set.Id && ids.size() < kMostPieces && isInVector(ids, id) < 0)
            ids.push_back(id);
        if (std::ssize(ids) >= equip_texts::setPieceTotal(set)) break;
    }
    return ids;
}

// The touch handler of `init` does not run on this way out, so the closing event is sent here,
// before the windows go.
void followLink(const std::string& target) {
    tellClosed();
    // This one, the list of pieces and the character window.
    for (int window = 0; window < 3; ++window) ModuleUI::popWindowAtOnce();
    navigationFromMainTo(target, "EquipSetActiveEffectUI");
}

}  // namespace

bool EquipSetActiveEffectUI::init(const std::string& setId, std::vector<std::string> wornIds) {
    const EquipSetInfo* set = findEquipSet(setId);
    Label* name = nullptr;
    OrvantaRichLabel* effects = nullptr;
    Node* hint = nullptr;
    if (!set || !initWithLayout("UI/FuncMenuLayerRes/EquipUI/EquipSetActiveEffectLayer.csb",
                                {bind("name-label", name), bind("eff-richlabel", effects),
                                 bind("blink-text-richlabel", hint)}))
        return false;

    // Cut before the count is taken, so the title, the effects and the boxes all work from the
    // same number of worn pieces.
    wornIds.resize(std::min(wornIds.size(), kMostPieces));
    const int wornCount = static_cast<int>(wornIds.size());
    name->setString(createStringFromFormat("%s%d/%d", localized(set->Title).c_str(), wornCount,
                                           equip_texts::setPieceTotal(*set)));
    name->setColor(getRarityColor(set->Rarity));
    effects->setString(equip_texts::setEffectLines(*set, wornCount));
    const std::vector<std::string> pieces = listPieces(*set, wornIds);
    showPieces(pieces, wornIds.size());

    setAllCOE(hint);
    hint->runAction(
        actions::repeatForever(actions::sequence({actions::fadeIn(0.5f), actions::fadeOut(0.5f)})));
    // Blinks only if a missing piece is listed, and not while a drama plays.
    hint->setVisible(pieces.size() > wornIds.size() && !dramas().isDramaPlaying());
    setAllGlobalZOrder(kMaskZOrder + 1);
    swallowAllTouchEvent([this] {
        // The window of links may lie above this one; a touch must not close this one from beneath
        // it.
        if (!isOnTop()) return;
        tellClosed();
        closeWindow();
    });
    return true;
}

void EquipSetActiveEffectUI::onEnter() {
    ModuleUI::onEnter();
    // Remembered before the mask is lifted, as `onExit` needs the value from below.
    m_formerMaskZOrder = s_darkFrame->getGlobalZOrder();
    s_darkFrame->setAllGlobalZOrder(kMaskZOrder);
}

// The mask is shared: left up there it would cover the windows below.
void EquipSetActiveEffectUI::onExit() {
    if (s_darkFrame) s_darkFrame->setAllGlobalZOrder(m_formerMaskZOrder);
    ModuleUI::onExit();
}

// Expects the worn ids first, `wornCount` of them, and at most `kMostPieces` in all: with more,
// the unsigned subtraction for the shift would wrap. The shift is added to where each box stands,
// so a second call would move the boxes again.
void EquipSetActiveEffectUI::showPieces(const std::vector<std::string>& ids, std::size_t wornCount) {
    std::array<ItemBoxWithText*, kMostPieces> boxes{};
    for (std::size_t i = 0; i < kMostPieces; ++i)
        ChildBinder{m_rootNode}(&boxes[i], "equips-node/" + std::to_string(i + 1) + "-ib");
    const float step = boxes[1]->getPositionX() - boxes[0]->getPositionX();
    // Centres a short row: each absent box moves the others by half a step. With 3 pieces and
    // boxes 100 apart the shift is 50.
    const float shift = static_cast<float>(kMostPieces - ids.size()) * step / 2;
    for (std::size_t i = 0; i < kMostPieces; ++i) {
        const EquipBaseDataInfo* kind = i < ids.size() ? findEquipKind(ids[i]) : nullptr;
        ItemBoxWithText& box = *boxes[i];
        box.setVisible(kind);
        if (!kind) continue;
        box.setPositionX(box.getPositionX() + shift);
        showItemLook(box, *kind->itemData);
        if (i >= wornCount) showMissing(box, *kind);
    }
}

void EquipSetActiveEffectUI::showMissing(ItemBoxWithText& box, const EquipBaseDataInfo& kind) {
    setNodeGray(&box, true);
    // The box stays grey but gets no click handler, so a guide cannot be left through the links.
    if (dramas().isPlayingGuideDrama()) return;
    // Id and part are copied into the handler, which runs long after the reference `kind` has gone
    // out of scope.
    onBoxClick(box, [this, id = kind.id, part = kind.ApartName] {
        if (isOnTop()) showWhereToGet(id, part);
    });
}

void EquipSetActiveEffectUI::showWhereToGet(const std::string& equipId, const std::string& part) {
    ItemReverseLinkUI* links = ItemReverseLinkUI::create();
    if (!links) return;
    links->setItemInfo(equipId, -1);
    links->addForgeDirect(getForgeTarget(part));
    links->addGachaDirect();
    links->m_navigationCallback = followLink;
    // Hands on this window's own order, 3001 since `init`, because the mask has been lifted to
    // 3000.
    showWindow(links, getGlobalZOrder());
}

}  // namespace Orvanta
