/*
 * Shows in two lists what a gacha of the given type can give. init loads the layout, sets the
 * title and the closing tap, then _initView fills both lists, either from the fixed tables or,
 * while a chance-up activity runs for the rare gacha, from the activity's record. Both sources are
 * asked by list number, 0 or 1.
 */
#include "features/shop/gacha/GachaDetailUI.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/ui/ListView.h"
#include "features/activities/activities/ActivityRecord.h"
#include "player/items/RewardList.h"
#include "record/GameRecord.h"

namespace Orvanta {

namespace {

using Ids = std::vector<std::string>;

// The number of the gacha type is the index, so the order has to follow the enum and a new type
// needs a title here.
constexpr const char* kTitles[] = {"id_gachaDetail_normal", "id_gachaDetail_rare", "id_gachaDetail_vip"};
// The position is also the list number given to the tables and the activity record.
constexpr const char* kLists[] = {"roleListview", "otherListview"};
constexpr RewardListLook kLook{
    .maxWidth = 700, .boxScale = 0.8f, .cellScale = 0.8f, .gap = 20, .hasTooltips = false};

const Ids& getUsualIds(GachaType type, int list) {
    const ConfigDataManager& tables = *ConfigDataManager::getInstance();
    if (type == GachaType::Normal) return tables.getNormalGachaDetailVec(list);
    return type == GachaType::Rare ? tables.getRareGachaDetailVec(list) : tables.getVipGachaDetailVec(list);
}

void markAsLikelier(Widget& cell) {
    Sprite* mark = Sprite::create("UI/GatyaUI/Gacha_Glup2.png");
    if (!mark) return;
    // The anchor is the middle of the mark's upper edge, so it hangs from the top of the cell: in
    // one of 100 by 80 it is placed at 50, 80.
    mark->setAnchorPoint({0.5f, 1});
    mark->setPosition(cell.getContentSize().width / 2, cell.getContentSize().height);
    cell.addChild(mark, 1, "chanceUp");
}

// The likelier ones come first.
void fillWithChanceUp(ListView& view, int list) {
    Ids ids = ActivityRecord::getInstance()->getGachaChanceUpDetail(list, true);
    // Counted before the others are appended, as this is what tells the two groups apart later.
    // With 3 likelier ids and 5 others, items 0 to 2 get the mark.
    const int likelier = static_cast<int>(ids.size());
    std::ranges::copy(ActivityRecord::getInstance()->getGachaChanceUpDetail(list, false),
                      std::back_inserter(ids));
    fillItemList(view, ids, kLook);
    // The view can hold fewer items than there were ids, and the smaller number keeps getItem
    // within range.
    for (int i = 0; i < std::min(likelier, view.getItemCount()); ++i) markAsLikelier(*view.getItem(i));
}

}  // namespace

bool GachaDetailUI::init(GachaType type) {
    Label* title = nullptr;
    // A layout that fails to load ends init here, before the title is used.
    if (!initWithLayout("UI/GatyaUI/DetailShowLayer.csb", {bind("titleText", title)})) return false;
    title->setString(localized(kTitles[static_cast<int>(type)]));
    swallowAllTouchEvent([this] { closeIfOnTop(); });
    _initView(type);
    return true;
}

void GachaDetailUI::_initView(GachaType type) {
    // All three have to hold: the rare gacha, a completed guide and an active activity. Otherwise
    // the usual lists appear and the chance-up node is hidden.
    const bool isChanceUp = type == GachaType::Rare &&
                            GameRecord::getInstance()->getIsCompletedByGuideId("guide_completed") &&
                            ActivityRecord::getInstance()->gachaChanceUpActived();
    const ChildBinder children(m_rootNode);
    children.g<Node*>("chanceup-show-node")->setVisible(isChanceUp);
    for (const int list : {0, 1}) {
        ListView& view = *children.g<ListView*>(kLists[list]);
        isChanceUp ? fillWithChanceUp(view, list) : fillItemList(view, getUsualIds(type, list), kLook);
    }
}

}  // namespace Orvanta
