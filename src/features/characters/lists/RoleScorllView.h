#pragma once

#include "config/PackDataMangaer.h"
#include "core/layout/OVUIProtocol.h"
#include "core/widgets/ItemBoxWithText.h"

namespace Orvanta {

class RoleItemNode;

enum class RightViewType : int { Roles = 0, Aids = 2, Items = 3 };

// A column of characters, aids or items before a fight. The cell of a character or an aid carries its
// instance id.
class RoleScorllView : public Node, public OVUIProtocol {
public:
    void setRightViewType(RightViewType type) { m_rightViewType = type; }
    void setItemBoxCallback(ItemBoxWithText::TouchCallback callback) {
        m_itemBoxCallback = std::move(callback);
    }
    void setCellChangeCallback(std::function<void(RoleItemNode*)> callback) {
        m_cellChangeCallback = std::move(callback);
    }
    void setCellDataList(const std::vector<CellItemDataInfo>& cells);
    // Null for an empty list.
    Node* setCellDataListAndReturnFirstNode(const std::vector<CellItemDataInfo>& cells, int checkId);
    void setToucehEnable(bool isEnabled);
    void resetCheckedItem();

    // A last cell leads to the shop.
    bool m_showShopLink = false;

private:
    RightViewType m_rightViewType = RightViewType::Roles;
    ItemBoxWithText::TouchCallback m_itemBoxCallback;
    std::function<void(RoleItemNode*)> m_cellChangeCallback;
};

}  // namespace Orvanta
