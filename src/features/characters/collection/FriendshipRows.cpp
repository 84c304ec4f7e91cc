#include "features/characters/collection/FriendshipRows.h"

#include "config/LocaleManager.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/StandIns.h"
#include "core/lists/ListRows.h"
#include "core/text/TextHelpers.h"
#include "engine/ui/ListView.h"
#include "features/characters/WhereToGet.h"
#include "features/characters/collection/EntBagData.h"
#include "features/characters/growth/CharFriendshipMgr.h"
#include "features/characters/growth/CustomEntInfoData.h"
#include "features/equipment/tooltips/RewardTooltipNode.h"
#include "features/items/ItemReverseLinkUI.h"
#include "player/items/ItemBoxWithText.h"
#include "record/OwnedEntities.h"

namespace Orvanta {
namespace {

void showTooltipWhileHeld(const CustomEntInfoData& member, ItemBoxWithText& box,
                          ItemBoxTouchEventType event) {
    RewardTooltipNode::getInstance()->followTouch(box, event, [&](RewardTooltipNode& tooltip) {
        member.applyTooltip(&tooltip);
        tooltip.showTipAtFinger(&box);
    });
}

// Nothing for a member whom the player has or can recruit.
std::optional<WantedItem> findLackingFragments(const CustomEntInfoData& member) {
    if (CharFriendshipMgr::getInstance()->haveCustomEnt(member.getId())) return std::nullopt;
    const EntBagInfoViewData view = EntBagData{member.getRoleType(), -1, member.getId()}.getInfoViewData();
    if (view.m_fragmentOwned >= view.m_fragmentNeeded) return std::nullopt;
    return WantedItem{view.m_fragmentId, view.m_fragmentNeeded};
}

Widget* createCell(const CustomEntInfoData& member, const std::string& characterId,
                   const FriendshipRowLook& look, const std::string& returnName) {
    ItemBoxWithText* box = createMemberBox(member);
    if (const CharacterData* shown =
            member.getId() == characterId ? findOwnedCharacter(characterId) : nullptr)
        box->setCharAdvanceLev(*shown);
    scaleToFit(box, box->getBoundingBox().size, {look.boxSide, look.boxSide});
    box->setPosition(look.boxPlace);
    if (!CharFriendshipMgr::getInstance()->haveCustomEnt(member.getId())) setNodeGray(box, true);
    box->m_touchCallback = [member, returnName](ItemBoxWithText* touched, ItemBoxTouchEventType event) {
        const std::optional<WantedItem> lacking = findLackingFragments(member);
        if (!lacking) return showTooltipWhileHeld(member, *touched, event);
        if (event == ItemBoxTouchEventType::touchEnded && !touched->isMovedOut())
            showWindow(createWhereToGet(*lacking, nullptr, leaveAndReturnTo(returnName)));
    };
    return createListCell(box, look.cellSize);
}

// It scrolls only when its cells don't fit.
void fitToCells(ListView& strip, float cellWidth) {
    const Size room = strip.getContentSize();
    const float width = cellWidth * static_cast<float>(strip.getItemCount());
    strip.setContentSize({std::min(width, room.width), room.height});
    strip.setTouchEnabled(width > room.width);
}

void appendFriendshipItem(ListView& list, const PolicySetInfo& set, const std::string& characterId,
                          const FriendshipRowLook& look, const std::string& returnName) {
    auto* row = loadListRow(look.layoutFile, "root-layout");
    row->setName(set.Id);
    row->setTouchEnabled(false);
    ListView* strip = nullptr;
    bindChildren(row, {showText("title-richlabel", localized(set.Title)),
                       showText("prop-richlabel", localized(set.BuffDesc)), bind("content-listview", strip)});
    for (const std::string& id : set.policyEntIds)
        if (CustomEntInfoData member(id); member.detect())
            strip->pushBackCustomItem(createCell(member, characterId, look, returnName));
    fitToCells(*strip, look.cellSize.width);
    list.pushBackCustomItem(row);
}

}  // namespace

void fillFriendshipRows(ListView& list, const std::string& characterId, const FriendshipRowLook& look,
                        const std::string& returnName) {
    list.removeAllItems();
    const CharFriendshipMgr::SetsById* sets =
        CharFriendshipMgr::getInstance()->getCharFriendShipInfo(characterId);
    if (!sets) return;
    for (const auto& [id, set] : *sets) appendFriendshipItem(list, *set, characterId, look, returnName);
}

ItemBoxWithText* createMemberBox(const CustomEntInfoData& member) {
    ItemBoxWithText* box = orEmpty(ItemBoxWithText::createFromCSB());
    box->setName(member.getId());
    box->setIconWithFile(avatar2AvatarSmall(member.getIcon()));
    box->setColorLevelByRarity(member.getRarity());
    box->m_touchCallback = [member](ItemBoxWithText* touched, ItemBoxTouchEventType event) {
        showTooltipWhileHeld(member, *touched, event);
    };
    return box;
}

}  // namespace Orvanta
