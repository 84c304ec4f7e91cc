/*
 * Turns a table of rank ranges into a popup with a scrolling list, one row for each usable range.
 * The public functions differ only in the layouts, the number of reward slots and the config table
 * they hand to one shared template. That template binds the window, builds the rows, adds the
 * scroll tip if the layout has one, and then makes taps close the popup. A window whose layout
 * fails to bind is never shown, and the caller gets null.
 */
#include "town/windows/RewardTablePopups.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/base/FindRecord.h"
#include "core/lists/ListRows.h"
#include "core/windows/ModuleUI.h"
#include "core/windows/isHastyTap.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/ui/ListView.h"
#include "player/items/ItemBoxWithText.h"
#include "town/windows/SharedPopups.h"

namespace Orvanta {
namespace {

struct TableLook {
    const char* windowFile;
    const char* rowFile;
    // Must not exceed the numbered boxes in the row layout, since the box of each slot up to this
    // count is dereferenced.
    int slots;
};

// A range from 4 to 10 reads "4-10", while one from 1 to 1 reads just "1".
std::string getRankText(const RankRewardData& rank) {
    const std::string lowest = std::to_string(rank.MinRank);
    return localized("id_d%sm",
                     rank.MinRank == rank.MaxRank ? lowest : lowest + "-" + std::to_string(rank.MaxRank));
}

// The layouts number their first two labels the other way round.
Label* findLabel(const ChildBinder& row, int slot) {
    // Slot 1 gives "2-label", slot 2 gives "1-label", and from 3 on the numbers agree.
    return row.g<Label*>(std::to_string(slot <= 2 ? 3 - slot : slot) + "-label");
}

ItemBoxWithText* findBox(const ChildBinder& row, int slot) {
    return row.g<ItemBoxWithText*>(std::to_string(slot) + "-ib");
}

// A currency is known by its icon, so it shows the bare amount without a frame; other items show
// their name and the count.
void showReward(ItemBoxWithText& box, Label& label, const ItemDataInfo& item, int count) {
    box.setIconWithFile(item.SrcName);
    box.setColorLevelByRarity(item.Rarity);
    const bool isCurrency = item.Type == ItemType::Currency;
    if (isCurrency && box.getFrame()) box.getFrame()->setVisible(false);
    label.setString(isCurrency ? std::to_string(count) : localized("%sx%d", localized(item.ItemName), count));
}

Widget* createRow(const TableLook& look, const RankRewardData& rank) {
    Widget* row = loadListRow(look.rowFile, "root-layout");
    const ChildBinder children(row);
    children.g<Label*>("rank-range-label")->setString(getRankText(rank));
    ConfigDataManager& config = *ConfigDataManager::getInstance();
    int slot = 1;
    for (const std::string& reference : rank.rewards) {
        const RewardDataInfo reward = config.getFormatRewardInfo(reference);
        const ItemDataInfo* item = findRecord(config.m_itemInfoMap, reward.ItemId);
        // An unknown item uses up no slot, so the rewards after it move up. Those beyond the last
        // slot are left out.
        if (!item || slot > look.slots) continue;
        showReward(*findBox(children, slot), *findLabel(children, slot), *item, reward.RewardNum);
        ++slot;
    }
    // Goes on from the first unused slot: with three slots and two known rewards, only box 3 is
    // hidden.
    for (; slot <= look.slots; ++slot) findBox(children, slot)->setVisible(false);
    return row;
}

// It tells that there is more below.
void showTipUntilBottom(ListView& list, Node& tip) {
    const auto refresh = [&list, &tip] {
        constexpr float kNearBottom = 0.1f;
        const float hidden = list.getInnerContainerSize().height - list.getContentSize().height;
        // The inner position is negative while content remains below and reaches 0 at the bottom.
        // With 1000 of content in a view of 600, 400 is hidden, and the tip stays until 40 or less
        // is left.
        tip.setVisible(hidden > 0 && -list.getInnerPosition().y > hidden * kNearBottom);
    };
    list.addEventListener([refresh](Ref*, ScrollView::EventType) { refresh(); });
    // The listener runs only on scroll events, so the first state has to be set by hand.
    refresh();
}

// It fills the window, so who taps for a way out mostly taps on it.
void closeByTapOn(ListView& list) {
    list.addClickEventListener([&list](Ref*) {
        constexpr float kSteady = 10;
        const Vec2 way = list.getTouchEndPosition() - list.getTouchBeganPosition();
        // A finger that has moved 10 or more was scrolling: a way of 6 by 8 is exactly 10 and no
        // longer closes the window.
        if (!isHastyTap() && way.length() < kSteady) ModuleUI::popWindowAtOnce();
    });
}

// The tables hold different types, so the loop takes each entry as its RankRewardData part, which
// is all a row needs.
template <class Rank>
ModuleUI* showTable(const TableLook& look, const std::vector<Rank>& ranks) {
    ModuleUI* window = ModuleUI::createDummy();
    ListView* list = nullptr;
    Node* tip = nullptr;
    if (!window->initWithLayout(look.windowFile,
                                {bind("cotent-listview", list), bindOptional("drop-tip-label", tip)}))
        return nullptr;
    for (const RankRewardData& rank : ranks) {
        // Entries whose range doesn't start at 1 or higher get no row.
        if (Widget* row = rank.MinRank > 0 ? createRow(look, rank) : nullptr) list->pushBackCustomItem(row);
    }
    if (tip) showTipUntilBottom(*list, *tip);
    closeByTapOn(*list);
    window->swallowAllTouchEvent(ModuleUI::popWindowAtOnce);
    return showPopup(window);
}

}  // namespace

ModuleUI* showPvpRoleUI() {
    return showTable({"UI/PvpLayer/PvpRuleLayer.csb", "UI/PvpLayer/PvpRuleNode.csb", 3},
                     ConfigDataManager::getInstance()->m_pvpRewardList);
}

ModuleUI* showPvpRankActivityRewardsUI() {
    return showTable({"UI/ActivityUI/PvpRankActivityRewardsLayer.csb",
                      "UI/ActivityUI/PvpRankActivityRewardsItemPattern.csb", 4},
                     ConfigDataManager::getInstance()->m_pvpRankActivityRewardList);
}

ModuleUI* showTimeLimitGachaCharRewardsUI() {
    return showTable({"UI/ActivityUI/TimeLimitedCharGachaRewardListLayer.csb",
                      "UI/ActivityUI/TimeLimitedCharGachaRewardListItemPattern.csb", 4},
                     ConfigDataManager::getInstance()->m_gachaLimitCharRewardList);
}

}  // namespace Orvanta
