/*
 * Fills and moves the row of set boxes. Boxes go round: restart takes them out of their cells into
 * a pool, and append takes them from there, making a new one only when the pool is empty. The
 * arrows and the tap on the row all end in move, which also decides which arrows show.
 */
#include "features/equipment/handbook/HandbookSetList.h"

#include "config/LocaleManager.h"
#include "config/tables/EquipTables.h"
#include "core/audio/SoundID.h"
#include "core/audio/audio_utils.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/StandIns.h"
#include "core/lists/ListPaging.h"
#include "engine/ui/ListView.h"
#include "features/equipment/tooltips/EquipTexts.h"
#include "player/items/ItemBoxWithText.h"

namespace Orvanta {
namespace {

// append gives the box this name in its cell, and restart finds it by that name.
constexpr char kBoxName[] = "__item_box";
constexpr int kSetsInView = 4;

}  // namespace

void HandbookSetList::bind(Node* layout) {
    // The snap to the nearest set is left to the scheduler and doesn't run within the tap itself.
    bindChildren(layout, {
                             Orvanta::bind("head-listview", m_list),
                             Orvanta::bind("left-arrow-btn", m_leftArrow),
                             Orvanta::bind("right-arrow-btn", m_rightArrow),
                             onTap("left-arrow-btn", [this] { move(-1); }),
                             onTap("right-arrow-btn", [this] { move(1); }),
                             onTap("head-listview",
                                   [this] { m_list->scheduleOnce([this](float) { move(0); }, 0, "snap"); }),
                         });
    m_list->setBounceEnabled(false);
}

void HandbookSetList::restart(int setCount) {
    for (const auto& cell : m_list->getItems()) {
        auto* box = cell->getChild<ItemBoxWithText>(kBoxName);
        // The pool takes its reference before the box leaves the cell, which may hold the last
        // one.
        m_itemBoxPool.push_back(RefPtr(box));
        box->removeFromParent(false);
    }
    m_list->removeAllItems();
    m_list->jumpToLeft();
    m_needsArrows = setCount >= kSetsInView;
    // The row stands at its left end, so only the way to the right can be open.
    m_leftArrow->setVisible(false);
    m_rightArrow->setVisible(m_needsArrows);
}

// Null when no box could be made. Otherwise the cell in the row holds the box, and the pointer is
// good while it does.
ItemBoxWithText* HandbookSetList::append(const HandbookSet& set) {
    const RefPtr<ItemBoxWithText> box = takeBox();
    if (!box) return nullptr;
    box->setIconWithFile(set.m_equipSet->SrcName);
    box->setColorLevelByRarity(set.m_equipSet->Rarity);
    box->setIsTZ(true);
    box->setInnerTextVisible(true);
    box->setInnerString(std::to_string(set.countOwned()) + "/" +
                            std::to_string(equip_texts::setPieceTotal(*set.m_equipSet)) +
                            localized("id_piece"),
                        true);

    // The cell is narrower than the box plus its margin would suggest: a box of 100 by 100 gets a
    // cell of 105 by 80 and sits at 58, 58.
    const Size size = box->getBoundingBox().size;
    Widget* cell = Widget::create();
    cell->setContentSize({0.8f * size.width + 25, 0.8f * size.height});
    box->setAnchorPoint({0, 0});
    box->setPosition(0.4f * size.width + 18, 0.4f * size.height + 18);
    cell->addChild(box.get(), 0, kBoxName);
    m_list->pushBackCustomItem(cell);
    return box.get();
}

RefPtr<ItemBoxWithText> HandbookSetList::takeBox() {
    if (m_itemBoxPool.empty())
        return RefPtr(orEmpty(ItemBoxWithText::createFromCSB("UI/Common/ItemBoxForEquipSet.csb")));
    RefPtr<ItemBoxWithText> box = std::move(m_itemBoxPool.back());
    m_itemBoxPool.pop_back();
    return box;
}

void HandbookSetList::move(int sets) {
    // Both are worked out before the list moves, as the target depends on where it stands.
    const float step = percentPerItem(*m_list);
    const float target = percentOfItem(*m_list, sets);
    if (sets == 0) {
        m_list->scrollToPercentHorizontal(target, 0.4f, true);
    } else {
        audio_utils::playUISound(SoundID::SD_COMMON_ARROW);
        m_list->jumpToPercentHorizontal(target);
    }
    // The arrows go by the target, since a snap is still on its way there. Without a positive step
    // both are hidden.
    const bool hasArrows = m_needsArrows && step > 0;
    m_rightArrow->setVisible(hasArrows && target < 100 - (sets > 0 ? step : step / 2));
    m_leftArrow->setVisible(hasArrows && target > step);
}

}  // namespace Orvanta
