/*
 * Keeps the chosen item and shows it, along with the aid in the first place, in two optional
 * boxes. A tap opens a picker; the aid picker's closing triggers refresh, while the item picker
 * reports a box to onChooseItem. Aids are read from the record, but the item's id and index live
 * here, and the id is copied to local storage whenever the item is shown.
 */
#include "stages/prefight/PrefightLoadout.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/layout/ChildBinder.h"
#include "player/items/ItemBoxWithText.h"
#include "record/GameRecord.h"
#include "record/storage/OnlineLocalStorage.h"
#include "stages/prefight/ChooseAidExUI.h"
#include "stages/prefight/StageItemChooseListView.h"

namespace Orvanta {

namespace {

constexpr char kNothingChosen[] = "UI/StageChoose/Jiahao.png";

void onBoxTap(ItemBoxWithText* box, const std::function<void()>& action) {
    if (!box) return;
    box->m_touchCallback = [action](ItemBoxWithText*, ItemBoxTouchEventType event) {
        if (event == ItemBoxTouchEventType::clicked) action();
    };
}

}  // namespace

PrefightLoadout::PrefightLoadout(Node& window, GuideHelper& guide, Node& layout)
    : m_window(window), m_guide(guide) {
    bindChildren(&layout, {bindOptional("aidBox", m_aidBox), bindOptional("itemBox", m_itemBox)});
    onBoxTap(m_aidBox, [this] { onAidChooseClick(); });
    onBoxTap(m_itemBox, [this] { onItemChooseClick(); });
}

void PrefightLoadout::refresh() {
    const GameRecord& record = *GameRecord::getInstance();
    // With the last one used up, id and index are cleared together, so the picker isn't opened
    // with the index of an item that is gone.
    if (!m_itemId.empty() && record.getItemInfoItemCount(m_itemId) < 1) {
        m_itemId.clear();
        m_itemIndex = -1;
    }
    showItem();
    chooseAidId(record.getCurAidId(0));
}

void PrefightLoadout::onAidChooseClick() {
    ChooseAidExUI* chooser = showWindow(ChooseAidExUI::create());
    if (!chooser) return;
    chooser->attachToGuideParent(m_guide.m_parentGuideHelper);
    // The window owns this object, so holding the window keeps this valid for as long as the
    // chooser keeps its callback.
    chooser->m_closeCallback = [this, held = RefPtr(&m_window)] { refresh(); };
}

void PrefightLoadout::onItemChooseClick() {
    const auto take = [this, held = RefPtr(&m_window)](ItemBoxWithText* box, ItemBoxTouchEventType event) {
        if (event == ItemBoxTouchEventType::clicked || event == ItemBoxTouchEventType::unequip)
            onChooseItem(box);
    };
    if (auto* picker = showWindow(StageItemChooseListView::create(m_itemIndex, take)))
        picker->attachToGuideParent(m_guide.m_parentGuideHelper);
}

void PrefightLoadout::chooseAidId(int aidInstanceId) {
    if (!m_aidBox) return;
    const GameRecord& record = *GameRecord::getInstance();
    m_aidBox->setIconWithFile(aidInstanceId < 0 ? kNothingChosen
                                                : record.getAidHeadIconByAidIdx(aidInstanceId));
    // The id only decides the picture; the text counts all places, so two aids in three places
    // give 2 and 3.
    m_aidBox->setInnerString(
        localized("id_pf_renshu_%d_%d", record.getChooseAidCount(), record.m_curAidId.size()), true);
    m_aidBox->setInnerTextVisible(true);
}

void PrefightLoadout::onChooseItem(const ItemBoxWithText* box) {
    audio_utils::playUISound("click");
    // A null box and a box without item data both end as no item, with an empty id and index -1.
    const ItemDataInfo* item = box ? box->m_cellData.getItemData() : nullptr;
    m_itemId = item ? item->ItemID : "";
    m_itemIndex = item ? box->m_cellData.equipInstanceId : -1;
    showItem();
    // showItem has just put the id into storage, so the flush must come after it.
    OnlineLocalStorage::getInstance()->Flush();
}

void PrefightLoadout::showItem() {
    // Stored before the box is checked, so layouts without an item box keep the choice too.
    OnlineLocalStorage::getInstance()->SetValueT("cur_prefight_item", m_itemId, false);
    if (!m_itemBox) return;
    m_itemBox->setIconWithFile(m_itemId.empty()
                                   ? kNothingChosen
                                   : ConfigDataManager::getInstance()->getItemDataByName(m_itemId)->SrcName);
}

}  // namespace Orvanta
