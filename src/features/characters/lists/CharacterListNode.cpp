#include "features/characters/lists/CharacterListNode.h"

namespace Orvanta {

void CharacterListNode::initList(StageType, RoleType, UITypeName, int, bool, const CharacterData*,
                                 const std::set<JobType>&) {
    NOT_BUILT("CharacterListNode::initList");
}

void CharacterListNode::uncheckAllItemNode() {
    NOT_BUILT("CharacterListNode::uncheckAllItemNode");
}

CharListItemNode* CharacterListNode::getFirstItem() const {
    return NOT_BUILT("CharacterListNode::getFirstItem");
}

CharListItemNode* CharacterListNode::getSecondItem() const {
    return NOT_BUILT("CharacterListNode::getSecondItem");
}

}  // namespace Orvanta
