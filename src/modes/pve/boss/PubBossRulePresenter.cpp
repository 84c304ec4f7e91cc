#include "modes/pve/boss/PubBossRulePresenter.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/base/FindRecord.h"
#include "core/lists/ListRows.h"
#include "core/windows/ModuleUI.h"
#include "core/windows/PopupZOrder.h"
#include "engine/ui/ListView.h"
#include "modes/pve/boss/PubBossMgr.h"
#include "player/items/ItemBoxWithText.h"
#include "server/downloads/OnlineFileCache.h"
#include "town/windows/SharedPopups.h"

namespace Orvanta {

namespace {

// A row has one place for each of these.
struct Prizes {
    int gold = 0;
    int copper = 0;
    int petExp = 0;
    const ItemDataInfo* item = nullptr;
    int itemCount = 0;
};

Prizes sortPrizes(const std::vector<std::string>& rewards) {
    ConfigDataManager& tables = *ConfigDataManager::getInstance();
    Prizes prizes;
    for (const std::string& reference : rewards) {
        const RewardDataInfo reward = tables.getFormatRewardInfo(reference);
        const ItemDataInfo* item = findRecord(tables.m_itemInfoMap, reward.ItemId);
        if (!item) continue;
        if (item->Type == ItemType::Currency) {
            if (item->SubType == "c1") prizes.gold = reward.RewardNum;
            if (item->SubType == "c2") prizes.copper = reward.RewardNum;
        } else if (item->Type == ItemType::PetExp) {
            prizes.petExp = reward.RewardNum;
        } else {
            prizes.item = item;
            prizes.itemCount = reward.RewardNum;
        }
    }
    return prizes;
}

void showAmount(Node& row, const char* label, const char* iconName, int amount) {
    Node* icon = nullptr;
    bindChildren(&row, {bind(iconName, icon), showText(label, amount != 0 ? std::to_string(amount) : "")});
    icon->setVisible(amount != 0);
}

void showItem(Node& row, const Prizes& prizes) {
    ItemBoxWithText& box = *ChildBinder(&row).g<ItemBoxWithText*>("char-icon-ib");
    box.setVisible(prizes.itemCount != 0);
    if (prizes.itemCount == 0) return;
    box.setIconWithFile(prizes.item->SrcName);
    box.setColorLevelByRarity(prizes.item->Rarity);
    bindChildren(&row, {showText("money4-label", localized(prizes.item->ItemName) + " x" +
                                                     std::to_string(prizes.itemCount))});
}

bool hasMoreBelow(const ListView& list) {
    constexpr float kNearTheEnd = 0.1f;
    const float way = list.getInnerContainerSize().height - list.getContentSize().height;
    return way > 0 && list.getInnerPosition().y / way < -kNearTheEnd;
}

}  // namespace

ModuleUI* PubBossRulePresenter::present(int bossType) {
    const ConfigDataManager& tables = *ConfigDataManager::getInstance();
    const bool isWorld = bossType == kWorldBoss;
    const char* file =
        isWorld ? "data/worldBoss/worldBossExplain.txt" : "data/worldBoss/guildBossExplain.txt";
    return present(isWorld ? tables.m_worldBossRewardList : tables.m_guildBossRewardList,
                   OnlineFileCache::getInstance()->getFileData(file, true));
}

ModuleUI* PubBossRulePresenter::present(const std::vector<PubBossRewardData>& rewards,
                                        const std::string& ruleText) {
    ModuleUI* window = ModuleUI::createDummy();
    ListView* list = nullptr;
    Node* hint = nullptr;
    if (!window->initWithLayout("UI/BossUI/WorldBossRuleLayer.csb",
                                {bind("cotent-listview", list), bind("drop-tip-label", hint),
                                 showText("rule-text-label", ruleText)}))
        return nullptr;
    for (const PubBossRewardData& ranks : rewards)
        if (ranks.MinRank > 0) createRewardItem(ranks, *list);
    list->refreshView();
    hint->setVisible(hasMoreBelow(*list));
    list->ScrollView::addEventListener(
        [list, hint](Ref*, ScrollView::EventType) { hint->setVisible(hasMoreBelow(*list)); });
    window->setInOutMode(InOutType::Fade, 0.14f);
    window->swallowAllTouchEvent([window] { window->closeIfOnTop(); });
    return showWindow(window, kPopupZOrder);
}

void PubBossRulePresenter::createRewardItem(const PubBossRewardData& ranks, ListView& list) {
    Widget* row = loadListRow("UI/BossUI/WorldBossRuleNode.csb", "root-layout");
    std::string range = std::to_string(ranks.MinRank);
    if (ranks.MaxRank != ranks.MinRank) range += "-" + std::to_string(ranks.MaxRank);
    bindChildren(row, {showText("rank-range-label", localized("id_d%sm", range))});
    const Prizes prizes = sortPrizes(ranks.rewards);
    showAmount(*row, "money1-label", "UI_Money2_3", prizes.gold);
    showAmount(*row, "money2-label", "UI_Money1_2", prizes.copper);
    showAmount(*row, "money3-label", "SS_Hunyu_4", prizes.petExp);
    showItem(*row, prizes);
    list.pushBackCustomItem(row);
}

}  // namespace Orvanta
