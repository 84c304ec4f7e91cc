#pragma once

#include "core/base/LockClick.h"
#include "core/lists/IListHelper.h"
#include "features/items/pack/PackListItemNode.h"

namespace engine {
class ListView;
}

namespace Orvanta {

// Equipment or items as a list of rows, filled over some frames.
class ItemScrollView : public Node, public OVUIProtocol {
public:
    static ItemScrollView* create() { return createObject<ItemScrollView>(); }
    ~ItemScrollView() override;
    void initAfterCSBLoaded() override;
    void onExit() override;

    void setPackItemsWithPackListByType(ItemType type, const std::string& filter, PackDataSortType sortType);
    void clear();
    void updateView();
    // New pieces come last.
    void arrangeLike(const std::vector<CellItemDataInfo>& former);
    // Not over some frames.
    void fillAtOnce();

    // Shows anew which pieces are worn.
    void setAllPackItemsUnequiped();
    // Highlights these pieces, and no others.
    void selectItems(const std::set<int>& equipInstanceIds);
    // The rows of those that the player no longer has go.
    void refreshItems(const std::set<int>& equipInstanceIds);
    void refreshItem(PackListItemNode* row, const CellItemDataInfo& cell);
    void itemClickCallback(PackListItemNode* row, ItemBoxWithText* box, ItemBoxTouchEventType event);
    void uncheckAllRows();
    void setTouchEnabled(bool isEnabled);

    // Null while there is none.
    PackListItemNode* getFirstListNode() const { return m_rows.empty() ? nullptr : m_rows.front(); }
    const std::vector<PackListItemNode*>& getRows() const { return m_rows; }
    const std::vector<CellItemDataInfo>& getCells() const { return m_cells; }
    ListView* getListView() const { return m_listView; }

    // In the character window a tap is `rowChosen`, and only the row's own button `clicked`.
    PackListItemNode::ClickCallback m_clickCallback;
    std::function<void(PackListItemNode* row, const CellItemDataInfo& cell)> m_rowCreatedCallback;
    std::function<void(PackListItemNode* row)> m_rowAddedCallback;
    // Runs once, after the last row.
    std::function<void()> m_filledCallback;
    UITypeName m_hostType = UITypeName::None;

private:
    void stopFilling();
    PackListItemNode* createRow(const CellItemDataInfo& cell);
    void addRow(const CellItemDataInfo& cell);
    void onEquipRowTapped(PackListItemNode& row);
    void offerEquipButton(PackListItemNode& row, Node& popup);
    void report(PackListItemNode* row, ItemBoxTouchEventType event) const;

    static inline LockClick s_rowLock;
    // The tutorial's pointer needs a moment to reach the button.
    static inline LockClick s_guidedButtonLock;

    ListView* m_listView = nullptr;
    std::vector<CellItemDataInfo> m_cells;
    // The filler's own copy: cells may leave while it runs.
    std::vector<CellItemDataInfo> m_cellsToFill;
    std::vector<PackListItemNode*> m_rows;
    RefPtr<IListHelper> m_filler;
    std::set<int> m_selectedIds;
    bool m_isTouchEnabled = true;
};

}  // namespace Orvanta
