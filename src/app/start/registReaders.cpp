#include "app/start/registReaders.h"

#include "core/labels/CustomLabel.h"
#include "core/labels/CustomMultiLabels.h"
#include "core/labels/CustomRichLabel.h"
#include "core/labels/CustomTextNodeT.h"
#include "core/layout/CustomNodeT.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/widgets/CheckBoxWithLabel.h"
#include "engine/layout/NodeReader.h"
#include "features/activities/missions/achievements/MissionItemNode.h"
#include "features/activities/missions/achievements/MissionItemTabNode.h"
#include "features/activities/missions/daily/DayMissionItemNode.h"
#include "features/activities/tabs/offers/ExchangeGoodsItemNode.h"
#include "features/activities/v3/TabHeadItemNode.h"
#include "features/characters/lists/CharHeadListNode.h"
#include "features/characters/lists/CharListItemNode.h"
#include "features/characters/lists/CharacterListNode.h"
#include "features/characters/lists/ChooseRoleNode.h"
#include "features/characters/lists/ItemListItemNode.h"
#include "features/characters/lists/ItemListNode.h"
#include "features/characters/lists/PlayerHeadListNode.h"
#include "features/characters/lists/PvpIconNode.h"
#include "features/characters/lists/RoleItemNode.h"
#include "features/characters/lists/RoleLevelInfoUI.h"
#include "features/characters/lists/RoleScorllView.h"
#include "features/characters/skills/SkillListNode.h"
#include "features/characters/window/detail/CharDetailInfoItemInfoNode.h"
#include "features/characters/window/detail/CharDetailInfoItemJBNode.h"
#include "features/characters/window/detail/CharDetailInfoItemLZNode.h"
#include "features/characters/window/detail/CharDetailInfoItemSkillNode.h"
#include "features/characters/window/detail/CharDetailInfoNode.h"
#include "features/characters/window/panel/CharInfoPanelNode.h"
#include "features/companions/pets/PetGemSetNode.h"
#include "features/companions/souls/ui/SoulSetNumNode.h"
#include "features/equipment/growth/SmallBagNode.h"
#include "features/guild/goldmine/GoldMineChooseRoleNode.h"
#include "features/items/bag/BagListNode.h"
#include "features/items/bag/ItemInfoItem.h"
#include "features/items/pack/ItemScrollView.h"
#include "features/items/pack/PackItem.h"
#include "features/items/pack/PackListItemNode.h"
#include "features/policy/PolicyAtomNode.h"
#include "features/policy/PolicyMapNode.h"
#include "features/shop/shops/ShopListItemNode.h"
#include "features/social/mail/MailNode.h"
#include "modes/pvp/worldmatch/WorldMatchSingleInfoNode.h"
#include "modes/pvp/worldmatch/WorldMatchSmallResultNode.h"
#include "modes/pvp/worldmatch/WorldMatchUserInfoNode.h"
#include "player/items/ItemBoxWithText.h"
#include "stages/prefight/ForceFightBtn.h"
#include "stages/prefight/PlayerTableView.h"

namespace Orvanta {
namespace {

// For a class that adds nothing to the element that names it.
void registerAsStockElement(const char* className) {
    const auto reader = adopt(new NodeReader);
    LayoutReaderRegistry::instance().add(std::string(className) + "Reader",
                                         [reader] { return reader.get(); });
}

void _register_custom_node() {
    CustomTextNodeT<CustomLabel>::_register("$OV_Label");
    CustomTextNodeT<CustomMultiLabels>::_register("$OV_MultiLabels");
    CustomTextNodeT<CustomRichLabel>::_register("$OV_RichLabel");
    CustomNodeT<CharHeadListNode>::_register("CharHeadListNode");
    CustomNodeT<CharInfoPanelNode>::_register("CharInfoPanelNode");
    CustomNodeT<CharDetailInfoNode>::_register("CharDetailInfoNode");
    CustomNodeT<ItemListItemNode>::_register("ItemListItemNode");
    CustomNodeT<ItemListNode>::_register("ItemListNode");
    CustomNodeT<CharDetailInfoItemInfoNode>::_register("CharDetailInfoItemInfoNode");
    CustomNodeT<CharDetailInfoItemLZNode>::_register("CharDetailInfoItemLZNode");
    CustomNodeT<CharDetailInfoItemSkillNode>::_register("CharDetailInfoItemSkillNode");
    CustomNodeT<CharDetailInfoItemJBNode>::_register("CharDetailInfoItemJBNode");
    CustomNodeT<SmallBagNode>::_register("SmallBagNode");
    CustomNodeT<SoulSetNumNode>::_register("SoulSetNumNode");
    CustomNodeT<TabHeadItemNode>::_register("TabHeadItemNode");
    CustomNodeT<PlayerHeadListNode>::_register("PlayerHeadListNode");
    CustomNodeT<GoldMineChooseRoleNode>::_register("GoldMineChooseRoleNode");
    CustomNodeT<ExchangeGoodsItemNode>::_register("ExchangeGoodsItemNode");
}

}  // namespace

void registReaders() {
    CustomNodeT<ButtonWithLabel>::_register("ButtonWithLabel");
    CustomNodeT<CheckBoxWithLabel>::_register("CheckBoxWithLabel");
    CustomNodeT<ItemBoxWithText>::_register("ItemBoxWithText");
    CustomNodeT<ItemInfoItem>::_register("ItemInfoItem");
    CustomNodeT<PolicyMapNode>::_register("PolicyMapNode");
    CustomNodeT<PolicyAtomNode>::_register("PolicyAtomNode");
    CustomNodeT<CharListItemNode>::_register("CharListItemNode");
    CustomNodeT<CharacterListNode>::_register("CharacterListNode");
    registerAsStockElement("PolicyListItemNode");
    registerAsStockElement("PolicyListNode");
    registerAsStockElement("PolicySetEffListItemNode");
    registerAsStockElement("PolicySetEffListNode");
    CustomNodeT<BagListNode>::_register("BagListNode");
    // Layout files spell it like this.
    CustomNodeT<ItemScrollView>::_register("ItemScorllView");
    CustomNodeT<PackItem>::_register("PackItem");
    CustomNodeT<RoleLevelInfoUI>::_register("RoleLevelInfoUI");
    CustomNodeT<MissionItemNode>::_register("MissionItemNode");
    CustomNodeT<MissionItemTabNode>::_register("MissionItemTabNode");
    CustomNodeT<RoleItemNode>::_register("RoleItemNode");
    CustomNodeT<RoleScorllView>::_register("RoleScorllView");
    CustomNodeT<PackListItemNode>::_register("PackListItemNode");
    CustomNodeT<PlayerTableView>::_register("PlayerTableView");
    CustomNodeT<DayMissionItemNode>::_register("DayMissionItemNode");
    CustomNodeT<ForceFightBtn>::_register("ForceFightBtn");
    CustomNodeT<PetGemSetNode>::_register("PetGemSetNode");
    CustomNodeT<ShopListItemNode>::_register("ShopListItemNode");
    CustomNodeT<MailNode>::_register("MailNode");
    CustomNodeT<ChooseRoleNode>::_register("ChooseRoleNode");
    CustomNodeT<SkillListNode>::_register("SkillListNode");
    CustomNodeT<PvpIconNode>::_register("PvpIconNode");
    CustomNodeT<WorldMatchUserInfoNode>::_register("WorldMatchUserInfoNode");
    CustomNodeT<WorldMatchSingleInfoNode>::_register("WorldMatchSingleInfoNode");
    CustomNodeT<WorldMatchSmallResultNode>::_register("WorldMatchSmallResultNode");
    _register_custom_node();
}

}  // namespace Orvanta
