#pragma once

#include <functional>
#include <vector>

#include "engine/ui/ScrollView.h"
#include "features/characters/collection/EntBagData.h"

namespace Orvanta {

// A grid of characters, formation entities or aids. It makes one cell a frame.
class EntBagView : public ScrollView {
public:
    static EntBagView* create() { return createObject<EntBagView>(); }
    bool init() override;
    void update(float dt) override;

    // Whoever was selected stays so.
    void updateData(std::vector<EntBagData> items);
    // Sorts and lays out again; the cells stay.
    void updateDataImp();

    // At most the last.
    void setSelectIndex(int index);
    // Null and -1 when there is none.
    const EntBagData* getSelected() const;
    int indexOf(const std::string& infoId) const;

    // Redraws the entry's mark.
    void refreshStatus(int index);
    void onItemUpgredeStar(int index);
    void onCharAdvanceLev(int charInstanceId);

    // The player has it now. Until the next layout it has no cell.
    enum class Relayout { now, later };
    void onItemUnlocked(int index, Relayout relayout);
    void onCharUnlocked(const CharacterData* character, Relayout relayout);
    void onAidUnlocked(const AidEntData* aid, Relayout relayout);
    void onPolicyRoleUnlocked(const PolicyEntData* piece, Relayout relayout);
    // It is shown as one that the player lacks.
    void onItemLocked(int index, bool movesToFront, bool sortsFromNow);

    // A cell was tapped.
    std::function<void()> m_onSelect;
    std::function<void(int index, ItemBoxWithText* cell)> m_onCellCreated;
    std::vector<EntBagData> m_items;
    int m_selectIndex = -1;
    int m_columns = 4;
    int m_gap = 12;
    bool m_registerNotices = true;
    bool m_sortOnUpdate = true;

private:
    void sortItems();
    void createOne();
    void createCell(EntBagData& entry);
    void removeCell(EntBagData& entry);
    void onCellTapped(const ItemBoxWithText* cell);
    void unlock(ItemType type, const std::string& infoId, Relayout relayout);

    // Cells placed since the last layout.
    int m_createdCount = 0;
};

}  // namespace Orvanta
