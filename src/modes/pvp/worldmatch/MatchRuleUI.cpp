#include "modes/pvp/worldmatch/MatchRuleUI.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/base/FindRecord.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/labels/getRarityColor.h"
#include "core/lists/ListRows.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/render/Sprite.h"
#include "engine/ui/ListView.h"
#include "server/downloads/OnlineFileCache.h"

namespace Orvanta {

namespace {

constexpr float kWidth = 600;

// A longer text than the usual room scrolls.
Widget* createRules() {
    constexpr float kLeastHeight = 150;
    const std::string text =
        OnlineFileCache::getInstance()->getFileData("data/wulinMeeting/wulinExplain.txt", true);
    OrvantaRichLabel* label = TTFLabelHelper::createRichLabel(text, 18, kWidth);
    label->setAnchorPoint({0, 0.5f});
    label->setAlignmentH(TextAlign::start);
    label->refresh();
    const float height = std::max(kLeastHeight, label->getContentSize().height);
    label->setPositionY(height / 2);
    return createListCell(label, {kWidth, height});
}

void addReward(Node& place, const RewardDataInfo& reward, float x) {
    if (Sprite* icon = reward.ItemIcon.empty() ? nullptr : Sprite::create(reward.ItemIcon)) {
        icon->setPositionX(x);
        icon->setScale(0.3f);
        place.addChild(icon);
    }

    Label* label = TTFLabelHelper::create("", 20, TextAlign::start, 0);
    label->setAnchorPoint({0, 0.5f});
    label->setPositionX(x + 20);
    place.addChild(label);
    std::string text = "x" + std::to_string(reward.RewardNum);
    const ItemDataInfo* item = findRecord(ConfigDataManager::getInstance()->m_itemInfoMap, reward.ItemId);
    if (item && reward.Type != ItemType::Currency) {
        const Color3B color = getRarityColor(reward.RareLevel);
        label->setTextColor({color.r, color.g, color.b, 255});
        text = localized(item->ItemName) + " " + text;
    }
    TTFLabelHelper::setShrinkString(label, text, 100);
}

Widget* createRewardRow(const WorldMatchRewardData& ranks) {
    constexpr float kStep = 135;
    Node* root = layout_loader::load("UI/WorldMatch/rewardInfoNode.csb");
    Node* place = nullptr;
    Label* title = nullptr;
    bindChildren(root, {bind("infoNode", place), bind("titleLabel", title)});
    if (!place || !title) return nullptr;

    TTFLabelHelper::setShrinkString(title,
                                    ranks.MinRank == ranks.MaxRank
                                        ? localized("id_wmrTitle_%d", ranks.MaxRank)
                                        : localized("id_wmrTitle_%d_%d", ranks.MinRank, ranks.MaxRank),
                                    150);
    float x = 0;
    for (const std::string& reference : ranks.rewards)
        addReward(*place, ConfigDataManager::getInstance()->getFormatRewardInfo(reference),
                  std::exchange(x, x + kStep));
    return createListCell(root, {kWidth, 30});
}

}  // namespace

bool MatchRuleUI::init() {
    ListView *rules = nullptr, *rewards = nullptr;
    if (!initWithLayout("UI/WorldMatch/matchRuleLayer.csb",
                        {bind("textListview", rules), bind("listview", rewards)}))
        return false;

    rules->pushBackCustomItem(createRules());
    for (const auto& [id, ranks] : ConfigDataManager::getInstance()->m_worldMatchRewardMap)
        if (Widget* row = createRewardRow(ranks)) rewards->pushBackCustomItem(row);
    // A list with nothing to scroll leaves the tap to the window.
    for (ListView* list : {rules, rewards}) {
        list->refreshView();
        list->setTouchEnabled(list->getInnerContainerSize().height > list->getContentSize().height);
    }

    swallowAllTouchEvent([this] { closeIfOnTop(); });
    return true;
}

}  // namespace Orvanta
