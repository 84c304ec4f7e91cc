/*
 * Lets the player trade collected words for rewards. basic.rewards names the words whose owned
 * counts stand at the top, and a step's strTarget lists the words and numbers it takes. showWords
 * lays out both the top and the rows, while ExtraItemMgr supplies the counts and decides whether a
 * step can be exchanged. A tap claims the step, and a successful answer redraws the counts and the
 * rows.
 */
#include "features/activities/tabs/offers/GetTheWordsTab.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/ListView.h"
#include "features/activities/window/ActivityWidgets.h"
#include "features/activities/window/RewardSlots.h"
#include "features/items/ExtraItemMgr.h"

namespace Orvanta {

namespace {

constexpr std::size_t kWords = 4;
// Reward boxes count from r1-ib, unlike the word slots, which start at h0.
constexpr RewardSlots kSlots{.format = "r%d-ib", .first = 1, .placing = RewardSlots::Placing::grid};

// Slot 2 with "-icon" gives h2-icon.
std::string nameOf(std::size_t slot, const char* part) {
    return "h" + std::to_string(slot) + part;
}

// The slots in use stand in the middle.
ChildBinding showWords(std::vector<std::string> itemIds) {
    // The binding keeps its own ids, because it runs later, when the children of a layout are
    // bound.
    return [itemIds = std::move(itemIds)](const ChildBinder& children) {
        for (const char* part : {"-icon", "-count"}) {
            std::vector<Node*> row;
            for (std::size_t slot = 0; slot < kWords; ++slot)
                row.push_back(children.g<Node*>(nameOf(slot, part)));
            // Worked out before a node moves and added to the whole row, so the spacing stays the
            // same. Icons and counts get a shift of their own, as they form separate rows.
            const float shift = getCenteringShift(row, itemIds.size());
            for (std::size_t slot = 0; slot < kWords; ++slot) {
                row[slot]->setVisible(slot < itemIds.size());
                row[slot]->setPositionX(row[slot]->getPositionX() + shift);
            }
        }
        // Ids beyond the fourth have no slot and are passed over.
        for (std::size_t slot = 0; slot < std::min(kWords, itemIds.size()); ++slot)
            showPicture(
                nameOf(slot, "-icon"),
                ConfigDataManager::getInstance()->getItemDataByName(itemIds[slot])->SrcName)(children);
    };
}

// Copied into a vector because the words are reached by slot number, which a list does not offer.
std::vector<std::string> splitWords(const std::string& text) {
    const std::list<std::string> pieces = splitToStringList(text, ",");
    return {pieces.begin(), pieces.end()};
}

}  // namespace

bool GetTheWordsTab::init(const ActivityInfo* activity) {
    // Has to come before the layout is loaded, as showWords copies the ids there.
    m_wordIds = splitWords(activity->basic.rewards);
    ListView* list = nullptr;
    if (!initWithLayout(activity, "UI/ActivityUI/GetTheWordsTabNode.csb",
                        {bind("content-listview", list), pagedByArrows(), showWords(m_wordIds)}))
        return false;
    refreshTotalCount();
    const auto isExhausted = [this](int step) { return m_activity.step(step).isExhausted(); };
    // An open step with its words ranks 0, one that lacks words 1, an exhausted one 2, or 3 if it
    // lacks them too.
    const auto rankOf = [&](int step) { return 2 * isExhausted(step) + !canExchange(step); };
    m_rows.fill(list, StepList::order(m_activity.stepCount(), rankOf), StepList::kSlowly,
                {std::bind_front(&GetTheWordsTab::createRow, this),
                 std::bind_front(&GetTheWordsTab::refreshItem, this), isExhausted});
    return true;
}

bool GetTheWordsTab::canExchange(int step) const {
    return ExtraItemMgr::getInstance()->canExchange(splitWords(m_activity.step(step).strTarget));
}

void GetTheWordsTab::refreshTotalCount() {
    for (std::size_t slot = 0; slot < std::min(kWords, m_wordIds.size()); ++slot)
        bindChildren(m_rootNode,
                     {showNumber(nameOf(slot, "-count"),
                                 ExtraItemMgr::getInstance()->getExtraItemCount(m_wordIds[slot]))});
}

Widget* GetTheWordsTab::createRow(int step) {
    // The bindings are gathered first and applied together when the row is loaded. The vector's
    // type is deduced from these two, so they must be of the same type.
    std::vector children{kSlots.show(m_activity.step(step).rewardIds),
                         onTap("get-btn", [this, step] { onItemBtnClicked(step); })};
    std::vector<std::string> itemIds;
    for (const std::string& reference : splitWords(m_activity.step(step).strTarget)) {
        const RewardDataInfo word = ConfigDataManager::getInstance()->getFormatRewardInfo(reference);
        // The id is appended only below, so the size is still this word's slot: the second word
        // writes h1-count. From the fifth on there is no node to write to.
        if (itemIds.size() < kWords)
            children.push_back(showNumber(nameOf(itemIds.size(), "-count"), word.RewardNum));
        itemIds.push_back(word.ItemId);
    }
    // Stands after the loop because showWords centres the row by the full number of ids.
    children.push_back(showWords(itemIds));
    return StepList::loadRow("UI/ActivityUI/GetTheWordsItemPatternNode.csb", children);
}

void GetTheWordsTab::refreshItem(Widget& row, int index) const {
    const ActivityExtraInfo& step = m_activity.step(index);
    // One test drives both faces of the button and its touch, so a gray button cannot be tapped.
    const bool isOffered = canExchange(index) && !step.isExhausted();
    bindChildren(&row,
                 {
                     showText("limit-richlabel", localized("id_dhcs_%d_%d", step.curProcess, step.cntTarget)),
                     showIf("get-btn/normal", isOffered),
                     showIf("get-btn/gray", !isOffered),
                     touchableIf("get-btn", isOffered),
                 });
}

void GetTheWordsTab::onItemBtnClicked(int step) {
    // Asked again at the tap, since the words or the step may have been used up after the row was
    // drawn.
    if (!m_activity.step(step).isExhausted() && canExchange(step)) claim(step);
}

void GetTheWordsTab::onClaimed(int step, bool isOk, const std::string& text) {
    endClaim(step, isOk, text);
    if (!isOk) return;
    // The words are shared between steps, so one exchange can change the top counts and turn other
    // rows gray.
    refreshTotalCount();
    m_rows.refreshItems();
}

}  // namespace Orvanta
