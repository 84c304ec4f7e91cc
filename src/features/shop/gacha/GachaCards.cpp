/*
 * Turns ids, counts and coin amounts into cards that carry a ready node along with the texts and
 * rank of the thing. Characters, aids and policy entities go through createHeroCard, items through
 * showGoods, and both get their node from createBox. An id that the tables lack ends in
 * _genDefaultCard, so callers get a card with a node in that case as well, and can tell it by
 * isDefault.
 */
#include "features/shop/gacha/GachaCards.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/isRoleKind.h"
#include "core/base/FindRecord.h"
#include "core/base/Logging.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/StandIns.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/CoinIcon.h"
#include "features/equipment/tooltips/RewardTooltipNode.h"
#include "features/shop/GoodsBoxes.h"
#include "player/items/ItemBoxWithText.h"
#include "player/items/RewardList.h"

namespace Orvanta {

namespace {

ConfigDataManager& tables() {
    return *ConfigDataManager::getInstance();
}

// Gives the card its node.
ItemBoxWithText& createBox(GachaCard& card) {
    // The card's RefPtr holds the node, and the returned box lies inside it. The reference is good
    // for as long as a card keeps that node.
    card.node = loadPart("UI/GatyaUI/CardNode.csb");
    ItemBoxWithText& box = *ChildBinder(card.node).g<ItemBoxWithText*>("ItemBoxNode");
    // The shift is relative, so it belongs here, where it meets each new box once.
    box.getNameLabel()->setPositionY(box.getNameLabel()->getPositionY() - 2);
    return box;
}

// Copies the item's data into the card before it draws the box. The name is localized at once,
// whereas introduction and description stay keys. The kind is left to the caller.
ItemBoxWithText& showGoods(GachaCard& card, const ItemDataInfo& item) {
    card.rarity = item.Rarity;
    card.name = localized(item.ItemName);
    card.introduction = item.Introduction;
    card.description = item.description;
    ItemBoxWithText& box = createBox(card);
    // True means a fragment with a table record, which is what the stamp is for.
    if (showGoodsInBox(box, item)) box.showFragmentStamp("Idle1");
    box.setItemName(card.name);
    return box;
}

// What the three kinds of entity have in common, gathered so that one function can build their
// cards.
struct Hero {
    ItemType type;
    ItemBoxFrameType frame;
    std::string icon;
    int rarity;
    std::string title;
    std::string introduction;
    std::string description;
    // Gives the tooltip its subject; without it there is none.
    std::function<void(RewardTooltipNode&)> prepareTip;
};

GachaCard createHeroCard(const Hero& hero) {
    GachaCard card{.kind = GachaCard::Kind::entity,
                   .rarity = hero.rarity,
                   .name = localized(hero.title),
                   .introduction = hero.introduction,
                   .description = hero.description,
                   .isOfHero = true};
    ItemBoxWithText& box = createBox(card);
    box.setIconWithFile(hero.icon);
    box.setIconZOrderUp(true);
    box.setColorLevelByRarity(hero.rarity, hero.frame);
    box.setItemName(card.name);
    box.showTypeIcon(hero.type);
    if (!hero.prepareTip) return card;
    // Copies the function, since the hero is gone once the card is made. The functions given here
    // hold a pointer to the table record, which has to stay in place while the box can be touched.
    box.m_touchCallback = [prepare = hero.prepareTip](ItemBoxWithText* held, ItemBoxTouchEventType event) {
        RewardTooltipNode::getInstance()->followTouch(*held, event, [&](RewardTooltipNode& tooltip) {
            prepare(tooltip);
            tooltip.showTipAtFinger(held);
        });
    };
    return card;
}

}  // namespace

GachaCard GachaCards::_genCharCard(const std::string& id) {
    const CharacterEntInfo* info = tables().getCharacterEntInfoById(id);
    if (!info) return _genDefaultCard(id);
    const EntityBaseVisualInfo& look = info->visual;
    // The null function at the end leaves a character's card without a touch callback and so
    // without a tooltip.
    return createHeroCard({ItemType::PlayRole, ItemBoxFrameType::item, look.HeadIcon, look.Rarity, look.Title,
                           look.Intro, look.Desc, nullptr});
}

GachaCard GachaCards::_genAidCard(const std::string& id) {
    const AidEntInfo* info = tables().getAidEntInfoById(id);
    if (!info) return _genDefaultCard(id);
    const EntityBaseVisualInfo& look = info->visual;
    // The rarity comes from the aid's own record here, not from its visual part as with
    // characters.
    return createHeroCard({ItemType::AidRole, ItemBoxFrameType::aid, avatar2AvatarSmall(look.HeadIcon),
                           info->Rarity, look.Title, look.Intro, look.Desc,
                           [info](RewardTooltipNode& tooltip) { tooltip.setAidInfo(info); }});
}

GachaCard GachaCards::_genPolicyEntCard(const std::string& id) {
    const PolicyEntInfo* info = tables().getPolicyEntInfoById(id);
    if (!info) return _genDefaultCard(id);
    return createHeroCard({ItemType::PolicyRole, ItemBoxFrameType::policy, avatar2AvatarSmall(info->HeadIcon),
                           info->Rarity, info->Title, info->Intro, info->Desc,
                           [info](RewardTooltipNode& tooltip) { tooltip.setPolicyEntInfo(info); }});
}

GachaCard GachaCards::_genEquipCard(const std::string& id) {
    // Just adds a log entry that names this path; _genItemCard does the same lookup again and
    // falls back to the default card.
    if (!tables().m_itemInfoMap.contains(id))
        LogError("_genEquipCard", createStringFromFormat("itemInfo is null,id is %s", id.c_str()).c_str());
    return _genItemCard(id, 1);
}

GachaCard GachaCards::_genPolicyCard(const std::string& id) {
    const PolicyDataInfo* chart = tables().getPolicyInfoByName(id);
    if (!chart || !chart->itemData) return _genDefaultCard(id);
    // Marked as an entity for its priority, 10002 instead of the 10000 of goods. isOfHero stays
    // false, as the card is drawn from item data.
    GachaCard card{.kind = GachaCard::Kind::entity};
    showGoods(card, *chart->itemData);
    return card;
}

GachaCard GachaCards::_genItemCard(const std::string& id, int count) {
    const ItemDataInfo* item = findRecord(tables().m_itemInfoMap, id);
    if (!item) return _genDefaultCard(id);
    GachaCard card;
    ItemBoxWithText& box = showGoods(card, *item);
    box.setInnerNum(count);
    showTooltipWhileHeld(&box, item);
    return card;
}

GachaCard GachaCards::_genFragmentCard(const std::string& id, int count) {
    GachaCard card = _genItemCard(id, count);
    // A default card goes back unchanged: it keeps the kind goods and an empty fragmentId, so it
    // doesn't pass for a real fragment.
    if (card.isDefault) return card;
    card.kind = GachaCard::Kind::fragment;
    card.fragmentId = id;
    const FragmentDataInfo* fragment = tables().getFragmentInfoByName(id);
    // The item may be known while the fragment table lacks it; then it still counts as a fragment,
    // but not of a hero.
    card.isOfHero = fragment && isRoleKind(fragment->type);
    return card;
}

GachaCard GachaCards::_genDefaultCard(const std::string& id) {
    LogError("_genDefaultCard", createStringFromFormat("policyEntInfo %s is not exist", id.c_str()).c_str());
    GachaCard card{.isDefault = true};
    // The item "default" must be in the tables, since the fallback itself has no other to turn to.
    ItemBoxWithText& box = showGoods(card, *tables().getItemDataByName("default"));
    box.setIconZOrderUp(true);
    // The box shows the unknown id, while card.name keeps the name of the default item.
    box.setItemName(id);
    return card;
}

GachaCard GachaCards::_genCoinCard(CoinType coin, int amount) {
    // Coins have the lowest priority, 0. The name goes to the box alone, so card.name stays empty
    // and the rarity 0.
    GachaCard card{.kind = GachaCard::Kind::coins};
    ItemBoxWithText& box = createBox(card);
    box.setIconWithFile(getCoinIconPath(coin));
    box.setItemName(localized(coin == CoinType::Gold ? "Gold" : "Copper"));
    box.setInnerNum(amount);
    if (OrvantaRichLabel* count = box.getInnerLabel()) count->setScale(1);
    return card;
}

}  // namespace Orvanta
