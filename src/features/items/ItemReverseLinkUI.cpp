/*
 * Lists the places where an item can be got, as rows that close the window and then lead there.
 * setItemInfo has to come first: it keeps the item's id for addGachaDirect and notes an unknown
 * item, for which addRow adds no rows. The other methods choose a layout and a target, and addRow
 * loads the row and wires its taps. Targets are texts given to m_navigationCallback, except that
 * stages are first checked for being locked or ready to sweep.
 */
#include "features/items/ItemReverseLinkUI.h"

#include "battle/ui/sweep/FightSweepConfirmUI.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/base/FindRecord.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/lists/ListRows.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/showGotoHint.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/items/StackKind.h"
#include "player/items/ItemBoxWithText.h"
#include "player/items/RewardList.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "record/types/Mission.h"
#include "stages/MainRoad.h"
#include "stages/session/CurrentStage.h"
#include "stages/session/StageGlobalInfoManager.h"
#include "town/windows/SharedPopups.h"

namespace Orvanta {

namespace {

constexpr char kRandomShop[] = "id_zbg";

// Kinds that stack are counted by item id. Anything else is a single piece, looked up by its
// instance id, and so counts 1 or 0.
int countOwned(const ItemDataInfo& item, int equipInstanceId) {
    GameRecord& record = *GameRecord::getInstance();
    if (findStackKind(item.Type)) return record.getItemInfoItemCount(item.ItemID);
    return record.getEquipDataByInstanceId(equipInstanceId) ? 1 : 0;
}

// The item, or the one whose letters it is; as the tavern's own lists and the events tell it.
bool isInDraws(const std::string& itemId) {
    ConfigDataManager& tables = *ConfigDataManager::getInstance();
    const FragmentDataInfo* fragment = tables.getFragmentInfoByName(itemId);
    const auto hasIt = [&](const std::vector<std::string>& drawn) {
        // isInVector gives a position, so 0 is a hit as well. The second half applies only to
        // fragments and looks for what they belong to.
        return isInVector(drawn, itemId) >= 0 || (fragment && isInVector(drawn, fragment->relateId) >= 0);
    };
    // Both numbers are tried in all three kinds of table, and the items of the events are asked
    // for only if none of those has it.
    return std::ranges::any_of(std::array{0, 1},
                               [&](int which) {
                                   return hasIt(tables.getNormalGachaDetailVec(which)) ||
                                          hasIt(tables.getRareGachaDetailVec(which)) ||
                                          hasIt(tables.getVipGachaDetailVec(which));
                               }) ||
           hasIt(ActivityRecord::getInstance()->listDrawnItems());
}

template <class Text>
void setText(Node& row, const char* child, const std::string& text) {
    ChildBinder(&row).g<Text*>(child)->setString(text);
}

}  // namespace

bool ItemReverseLinkUI::init() {
    ButtonWithLabel* ok = nullptr;
    Widget* close = nullptr;
    if (!initWithLayout("UI/TeamUI/CharFragmentLayer.csb", {
                                                               bind("icon-ib", m_iconBox),
                                                               bind("count-richlabel", m_countLabel),
                                                               bind("content-listview", m_listView),
                                                               bind("ok-bwl", ok),
                                                               bindOptional("closeBtn", close),
                                                               onTap("ok-bwl", [this] { closeIfOnTop(); }),
                                                           }))
        return false;
    ok->setBtnLabelString(localized("Confirm"));
    // The close button is optional in the layout, so its listener is added here only if it was
    // found.
    if (close) close->addClickEventListener([this](Ref*) { closeIfOnTop(); });
    return true;
}

void ItemReverseLinkUI::setItemInfo(const std::string& itemId, int instanceId) {
    ConfigDataManager& tables = *ConfigDataManager::getInstance();
    const ItemDataInfo* item = findRecord(tables.m_itemInfoMap, itemId);
    m_itemId = itemId;
    m_isItemUnknown = !item;
    // For an unknown item the box and the label stay as the layout has them.
    if (!item) return;
    const int owned = countOwned(*item, instanceId);
    m_iconBox->setData(
        {tables.getCellConfigInfo(item->SrcName), instanceId, owned, tables.getPackDataItemByName(itemId)});
    // The box gets no number of its own, as m_countLabel tells how many are owned.
    m_iconBox->setInnerNum(0);
    m_iconBox->setNameLabelToRight();
    if (OrvantaRichLabel* name = m_iconBox->getNameLabelRight()) {
        name->setPosition(name->getPosition() + Vec2(-8, 4));
        name->setScale(0.7f);
    }
    showTooltipWhileHeld(m_iconBox, item);
    m_countLabel->setString(localized("total have %d", owned));
}

void ItemReverseLinkUI::addStageDirectByItemId(const std::string& itemId, int count) {
    for (const StageDirectData& stage : findStageDirectDataByItemId(itemId))
        addStageDirect(stage, itemId, count);
}

void ItemReverseLinkUI::addStageDirect(const StageDirectData& stage, const std::string& itemId, int count) {
    // The stage and the id are copied into the callback, since the tap comes long after the loop
    // that passed them has ended.
    Node* row = addRow("UI/TeamUI/DirectStageNode.csb", [=, this] { followStageLink(stage, itemId, count); });
    if (!row) return;
    setText<Label>(*row, "hard-label", localized(stage.isHard ? "id_dif_hard" : "id_dif_normal"));
    setText<Label>(*row, "uiname-label", localized(stage.uiName));
    setText<Label>(*row, "title-label", localized(stage.title));
    // addRow has just put this row's button at the end of m_rowButtons.
    if (!stage.icon.empty()) m_rowButtons.back()->loadTextureNormal(stage.icon);
}

void ItemReverseLinkUI::addGachaDirect() {
    const bool isDrawn = isInDraws(m_itemId);
    // An item that can be drawn gets the row in any case. One that can't gets it only while the
    // list is empty, with a note that it isn't among the draws.
    if (hasLinks() && !isDrawn) return;
    Node* row = addLink("UI/TeamUI/DirectGachaNode.csb", "gacha_ui");
    // The flag is set after addLink, because addRow clears it. It marks this row as one to drop
    // when a real link comes.
    m_isOnlyHope = row && !isDrawn;
    if (!m_isOnlyHope) return;
    if (auto* note = ChildBinder(row).optional<Label*>("note"))
        note->setString(localized("id_link_gacha_lacks_it"));
}

void ItemReverseLinkUI::addEnthandbookDirect() {
    addLink("UI/TeamUI/DirectEntHandbookNode.csb", "nav:enthandbook_ui");
}

void ItemReverseLinkUI::addRandomShopDirectByItemId(const std::string& itemId) {
    if (ConfigDataManager::getInstance()->randomShopHasItem(kRandomShop, itemId))
        addRandomShopDirect(kRandomShop);
}

void ItemReverseLinkUI::addRandomShopDirect(const std::string& shopId) {
    addLink("UI/TeamUI/DirectRandomShopNode.csb", "random_shop:" + shopId);
}

void ItemReverseLinkUI::addAchDirect(Mission* mission) {
    Node* row = mission ? addLink("UI/TeamUI/DirectAchNode.csb", "ach_ui") : nullptr;
    if (!row) return;
    setText<OrvantaRichLabel>(*row, "name-richlabel", Mission(*mission).getTitle());
    setText<OrvantaRichLabel>(*row, "desc-richlabel", mission->getDesc());
}

Node* ItemReverseLinkUI::addLink(const std::string& layoutFile, const std::string& target) {
    return addRow(layoutFile, [this, target] { navigate(target); });
}

Node* ItemReverseLinkUI::addRow(const std::string& layoutFile, const std::function<void()>& follow) {
    // A null row for an unknown item or a failed layout ends at the same test as a row without its
    // icon button.
    Widget* row = m_isItemUnknown ? nullptr : loadListRow(layoutFile, "root-layout");
    const ChildBinder children(row);
    auto* icon = children.g<Button*>("icon-btn");
    if (!icon) return nullptr;
    // The stopgap row goes only now that the new one has loaded, so a failed row doesn't leave the
    // list empty. The buttons are cleared with it, as they belong to the removed row.
    if (std::exchange(m_isOnlyHope, false)) {
        m_listView->removeAllItems();
        m_rowButtons.clear();
    }
    const auto onClick = [this, follow](Ref*) {
        if (!isOnTop()) return;
        // Closing may drop the last other reference to this window, while follow still uses it.
        // The step and the window end first, so that what follow opens comes after them.
        const RefPtr<ItemReverseLinkUI> held(this);
        finishGuideStep();
        closeWindowAtOnce();
        follow();
    };
    icon->addClickEventListener(onClick);
    // The second touch area is optional and does the same as the icon.
    if (auto* button = children.optional<Widget*>("touch-btn")) button->addClickEventListener(onClick);
    // The order counts: addStageDirect takes the last button and the guide takes the first.
    m_rowButtons.push_back(icon);
    m_listView->pushBackCustomItem(row);
    return row;
}

void ItemReverseLinkUI::followStageLink(const StageDirectData& stage, const std::string& itemId, int count) {
    StageRecordManager& records = *StageRecordManager::getInstance();
    const SectionDifficulty difficulty = stage.isHard ? SectionDifficulty::Hard : SectionDifficulty::Normal;
    // A locked stage leads to a hint instead of the stage.
    if (!records.checkStageIsUnlockWithDif(stage.stageId, difficulty)) return showGotoStageHintUI();

    const std::string target = "stage:" + stage.stageId + (stage.isHard ? ":hard" : ":normal");
    const StageRecordInfo* progress = records.getStageRecodeInfoByStageIdWithDif(stage.stageId, difficulty);
    // A stage never passed, or passed with fewer than kMaxStars, is opened to be played. Only a
    // full result goes on to the sweep.
    if (!progress || progress->passLevel < kMaxStars) return navigate(target);

    FightSweepConfirmUI* sweep =
        showFightSweepUI(records.getRecordIdWithDif(stage.stageId, difficulty), itemId, count);
    // This window is already closed by now, so the handler holds a reference to it until the
    // player chooses to fight. Without a callback the sweep window keeps its own handler.
    if (sweep && m_navigationCallback)
        sweep->fightHandler = [held = RefPtr<ItemReverseLinkUI>(this), target] { held->navigate(target); };
}

void ItemReverseLinkUI::showGotoStageHintUI() {
    // The callback is copied in place of this window, which has closed before the player answers
    // the hint.
    ModuleUI* hint =
        showGotoHint("UI/ReverseLinkRes/GotoStageLayer.csb", "", [navigation = m_navigationCallback] {
            popWindowAtOnce();
            if (navigation) navigation("normal_lvl");
        });
    // The hint takes over this window's global order, so that it is drawn at the same level.
    if (hint) hint->setAllGlobalZOrder(getGlobalZOrder());
}

void ItemReverseLinkUI::navigate(const std::string& target) const {
    // A copy is called, so that it lives on if the call frees this window. Without a callback
    // nothing happens.
    if (const auto navigation = m_navigationCallback) navigation(target);
}

void ItemReverseLinkUI::registerNeedToGuideNode() {
    // The guide points at the first row, so an empty list registers nothing.
    if (m_parentGuideHelper && hasLinks())
        m_parentGuideHelper->registerNodeToGuideMap(m_rowButtons.front(), "guide_dhammaSkip1", "dhammaSkip1");
}

}  // namespace Orvanta
