#include "features/characters/window/detail/CharDetailInfoItemJBNode.h"

#include "core/layout/ChildBinder.h"
#include "engine/ui/ListView.h"
#include "features/characters/collection/FriendshipRows.h"
#include "record/types/CharacterData.h"

namespace Orvanta {
namespace {

constexpr FriendshipRowLook kRows{.layoutFile = "UI/CharUI/CharDetailInfoItemJBPatternNode.csb",
                                  .boxSide = 48,
                                  .cellSize = {64, 64},
                                  .boxPlace = {32, 32}};

}  // namespace

void CharDetailInfoItemJBNode::onRefreshCharInfo(const CharacterData& character) {
    auto* list = ChildBinder(this).g<ListView*>("content-listview");
    list->setTouchEnabled(false);
    fillFriendshipRows(*list, character.m_infoId, kRows, "main_ui");
    list->setContentSize(list->getInnerContainerSize());
    list->jumpToTop();
    setContentSize(list->getItemCount() > 0 ? list->getBoundingBox().size : Size());
}

}  // namespace Orvanta
