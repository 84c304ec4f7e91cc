#pragma once

#include "features/characters/lists/RoleItemNode.h"
#include "features/items/ListHelper.h"

namespace engine {
class ScrollView;
}

namespace Orvanta {

// A column of characters, aids or items before a fight, of which one is checked. It makes one cell a frame.
// The cell of a character or an aid carries its instance id.
class RoleScorllView : public Node, public OVUIProtocol {
public:
    static RoleScorllView* create() { return createObject<RoleScorllView>(); }
    static RoleScorllView* createFromCsb() {
        return loadWidget<RoleScorllView>("UI/Common/RoleScorllView.csb");
    }
    ~RoleScorllView() override { stopBuilding(); }
    void initAfterCSBLoaded() override;

    void setRightViewType(RightViewType type) { m_rightViewType = type; }
    void setItemBoxCallback(ItemBoxWithText::TouchCallback callback) {
        m_itemBoxCallback = std::move(callback);
    }
    // Hears of each new cell.
    void setCellChangeCallback(std::function<void(RoleItemNode*)> callback) {
        m_cellChangeCallback = std::move(callback);
    }

    void setCellDataList(const std::vector<CellItemDataInfo>& cells);
    // A cell without an instance id counts as 1000000 and its position. Null for an empty list.
    Node* setCellDataListAndReturnFirstNode(const std::vector<CellItemDataInfo>& cells, int checkId);
    void setPackItemsWithPackListByType(ItemType type, const std::string& packList);
    void clear();

    void setToucehEnable(bool isEnabled);
    void resetCheckedItem();
    void itemClickCallback(RoleItemNode* cell, ItemBoxTouchEventType event);
    void _showLoadingSprite();
    const std::vector<RoleItemNode*>& getCells() const { return m_cells; }

    // A last cell leads to the shop.
    bool m_showShopLink = false;

private:
    void updateView();
    void stopBuilding();
    RoleItemNode* createCell(const CellItemDataInfo& data);
    void addCell(RoleItemNode& cell);
    void addShopLink();
    void placeInNextRow(Node& cell, float x);

    ScrollView* m_scrollView = nullptr;
    std::vector<CellItemDataInfo> m_cellDatas;
    std::vector<RoleItemNode*> m_cells;
    RefPtr<ListHelper> m_listHelper;
    // Of the cell to check when it is made.
    int m_checkId = -1;
    bool m_touchEnabled = true;
    RightViewType m_rightViewType = RightViewType::Roles;
    ItemBoxWithText::TouchCallback m_itemBoxCallback;
    std::function<void(RoleItemNode*)> m_cellChangeCallback;
};

}  // namespace Orvanta
