#pragma once

#include "core/lists/IListHelper.h"
#include "player/items/ItemBoxWithText.h"

namespace engine {
class ListView;
}

namespace Orvanta {

// The player's items of one kind as a grid of boxes, filled over some frames. Boxes are kept for later lists.
class BagListNode : public Node, public OVUIProtocol {
public:
    static BagListNode* create() { return createObject<BagListNode>(); }
    ~BagListNode() override;
    void initAfterCSBLoaded() override;
    void onExit() override;

    // In material mode rubbish comes first, and what is none is marked. No window of the game lists so yet.
    void setBagItemsWithBagListByType(ItemType type, const std::string& filter, bool isMaterialMode);
    void updateView();
    // Not over some frames.
    void fillAtOnce();
    void clear();
    Widget* getLayout(int row);
    void refreshSingleBox(ItemBoxWithText* box, int index);
    // Closes the gaps that emptied boxes have left.
    void refreshBoxListLayout(ItemType type, const std::string& filter);

    // These show what the player has of it now, and answer the box, or null when there is none. The seven
    // below are for who knows the kind of the item; the bag goes by its type.
    ItemBoxWithText* updateStackBox(ItemType type, const std::string& itemId);
    ItemBoxWithText* updateEquipBoxById(const std::string& itemId, int equipInstanceId);
    ItemBoxWithText* updateItemBoxByInfoId(const std::string& id) {
        return updateStackBox(ItemType::Consumables, id);
    }
    ItemBoxWithText* updateMtBoxByInfoId(const std::string& id) {
        return updateStackBox(ItemType::Material, id);
    }
    ItemBoxWithText* updateFragmentBoxByInfoId(const std::string& id) {
        return updateStackBox(ItemType::Fragment, id);
    }
    ItemBoxWithText* updatePetGemBoxByInfoId(const std::string& id) {
        return updateStackBox(ItemType::PetGem, id);
    }
    ItemBoxWithText* updateExtraItemBoxByInfoId(const std::string& id) {
        return updateStackBox(ItemType::Extra, id);
    }
    ItemBoxWithText* updateTreasureBoxItemBoxByInfoId(const std::string& id) {
        return updateStackBox(ItemType::TreasureBox, id);
    }
    ItemBoxWithText* updatePetExpBoxByInfoId(const std::string& id) {
        return updateStackBox(ItemType::PetExp, id);
    }
    // The next list of materials gets new boxes.
    void clearMtBoxMap() { m_boxes.erase(ItemType::Material); }

    float getColGap() const { return m_colGap; }
    void setColGap(float gap) { m_colGap = gap; }
    float getRowGap() const { return m_rowGap; }
    void setRowGap(float gap) { m_rowGap = gap; }
    ListView* getListView() const { return m_listView; }
    const std::vector<CellItemDataInfo>& getCells() const { return m_cells; }
    // Null while the grid is empty.
    ItemBoxWithText* getFirstBox() const { return m_firstBox; }

    int m_columns = 5;
    // Left of the first column and above the first row.
    int m_margin = 20;
    float m_boxScale = 0.8f;
    // For the boxes that are made from now on.
    ItemBoxWithText::TouchCallback m_clickCallback;
    // The piece whose box is marked when it is next listed.
    int m_preselectedInstanceId = -1;

private:
    // By item id; equipment by instance id.
    using Boxes = std::unordered_map<std::string, RefPtr<ItemBoxWithText>>;

    ItemBoxWithText* makeBox(const CellItemDataInfo& cell);
    ItemBoxWithText* createBox() const;
    ItemBoxWithText* findBox(ItemType type, const std::string& key);
    void putBox(ItemBoxWithText& box, int place, const Vec2& position, float spaceAbove);
    void emptyRows();
    void stopFilling();

    ListView* m_listView = nullptr;
    std::vector<RefPtr<Widget>> m_rows;
    std::vector<CellItemDataInfo> m_cells;
    std::map<ItemType, Boxes> m_boxes;
    // Those of the present list, in its order.
    std::vector<RefPtr<ItemBoxWithText>> m_placedBoxes;
    ItemBoxWithText* m_firstBox = nullptr;
    RefPtr<IListHelper> m_filler;
    int m_laidCount = 0;
    // Gaps that were closed: the boxes still to come move up by as many places.
    int m_offset = 0;
    bool m_isMaterialMode = false;
    float m_colGap = 0;
    float m_rowGap = 0;
};

}  // namespace Orvanta
