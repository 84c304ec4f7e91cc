#pragma once

#include <functional>
#include <set>
#include <vector>

#include "battle/world/guide/GuideHelper.h"
#include "core/layout/OVUIProtocol.h"

namespace engine {
class ScrollView;
}

namespace Orvanta {

class ItemBoxWithText;
struct ItemDataInfo;

struct SmallBagItemModel {
    // -1 for what is counted.
    int instanceId = -1;
    // Without one it gets no box.
    const ItemDataInfo* item = nullptr;
    // Null until the grid has come to it.
    ItemBoxWithText* box = nullptr;
    int count = 0;
};

// A grid of item boxes to pick from. It makes them one in each frame.
class SmallBagNode : public Node, public GuideHelper, public OVUIProtocol {
public:
    static SmallBagNode* create() { return createObject<SmallBagNode>(); }
    void initAfterCSBLoaded() override;

    // Before the entries are given.
    void setCols(int columns) { m_columns = std::max(columns, 1); }
    void setMargin(int margin) { m_margin = margin; }
    void setShowName(bool show) { m_showsNames = show; }
    void setDesignItemSize(const Size& size) { m_cellSize = size; }

    void refreshData(const std::vector<SmallBagItemModel>& entries);
    // An item that stays keeps its box and takes the new count.
    void refreshMergeDataByItemInfo(const std::vector<SmallBagItemModel>& entries);
    void removeItemByInstanceIds(const std::set<int>& instanceIds, bool redraw);
    void removeItemByInstanceId(int instanceId, bool redraw) {
        removeItemByInstanceIds({instanceId}, redraw);
    }
    // Exactly these get the mark of the chosen.
    void setAllGetEffectShow(const std::vector<int>& instanceIds);

    // Null when there is none.
    SmallBagItemModel* getItemData(int index);
    SmallBagItemModel* getSelectItemData() { return getItemData(m_selectedIndex); }
    SmallBagItemModel* getItemDataByInstanceId(int instanceId);

    void onEnter() override;
    void onExit() override;
    void update(float) override { createOne(); }

    std::function<void()> m_selectCallback;
    // For each box that is placed, new or kept.
    std::function<void(int index, ItemBoxWithText* box)> m_itemCreatedCallback;

private:
    void refreshDataImp();
    void createOne();
    ItemBoxWithText* createBox(const ItemDataInfo& item) const;
    void rebindCallback(ItemBoxWithText& box, int index);
    void removeEntries(const std::function<bool(const SmallBagItemModel&)>& goes);

    int m_columns = 4;
    int m_margin = 4;
    bool m_showsNames = false;
    Size m_cellSize{95, 95};
    std::vector<SmallBagItemModel> m_entries;
    int m_placedCount = 0;
    int m_selectedIndex = -1;
    ScrollView* m_content = nullptr;
    Node* m_emptyNode = nullptr;
};

}  // namespace Orvanta
