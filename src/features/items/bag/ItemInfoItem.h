#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "config/PackDataMangaer.h"
#include "core/layout/OVUIProtocol.h"
#include "core/widgets/ButtonWithLabel.h"
#include "record/UnsentChoice.h"

namespace engine {
class ListView;
}

namespace Orvanta {

class EquipData;
class ItemBoxWithText;
class MultiLabels;
class OrvantaRichLabel;

// The details of an item beside the bag or the pack list, with what can be done with it.
class ItemInfoItem : public Node, public OVUIProtocol, public GuideHelper {
public:
    static ItemInfoItem* create() { return createObject<ItemInfoItem>(); }
    void initAfterCSBLoaded() override;

    // A cell without a record of its kind, or a piece that is gone, hides the panel: false.
    bool updateWithPackData(const CellItemDataInfo& cell);
    // The same, and makes the panel visible.
    void showCell(const CellItemDataInfo& cell);
    // Or did before it was hidden.
    bool shows(const CellItemDataInfo& cell) const {
        return m_shown && m_shown == cell.kindData && m_shownInstanceId == cell.equipInstanceId;
    }
    // The count on the icon, when it shows this item.
    void refreshIcon(const std::string& itemId);
    // Null while it shows another kind of item, or none.
    const FragmentDataInfo* findShownFragment() const;
    void setCanTouch(bool canTouch);
    void registerNeedToGuideNode() override;
    // A price for rich labels, with its coin.
    static std::string _getCastLabelStr(bool isGold, int price);

private:
    // Something that can be done with the item. Without a text its button is hidden.
    struct Use {
        const char* text = nullptr;
        ButtonWithLabel::ColorType color = ButtonWithLabel::ColorType::gold;
        void (ItemInfoItem::*act)() = nullptr;
    };
    using Uses = std::array<Use, 3>;

    ItemType getShownType() const { return m_shown->itemData->Type; }
    EquipData* findShownEquip() const;

    void showButtons();
    void showName();
    void showPrice(int rarity);
    void showEquip(EquipData& equip);
    void showFragment(const FragmentDataInfo& fragment);
    void showTexts(MultiLabels* main, MultiLabels* secondary);

    // What the left, middle and right button offer.
    Uses listUses() const;
    void press(int place);
    void onBtnLClick();
    void onBtnMClick() { press(1); }
    void onBtnRClick() { press(2); }
    void openOneBox();
    void openTenBoxes();
    void useFragment();
    void reinforce();
    void openReinforce();
    void _sellItem();
    void _onCostFragmentSuccess();

    ButtonWithLabel* m_leftButton = nullptr;
    ButtonWithLabel* m_middleButton = nullptr;
    ButtonWithLabel* m_rightButton = nullptr;
    OrvantaRichLabel* m_equiperLabel = nullptr;
    OrvantaRichLabel* m_introLabel = nullptr;
    MultiLabels* m_secondaryText = nullptr;
    ItemBoxWithText* m_iconBox = nullptr;
    Node* m_setMark = nullptr;
    ListView* m_listView = nullptr;

    const ItemDataInfoBase* m_shown = nullptr;
    int m_shownInstanceId = -1;
    const UnsentChoice m_shownPiece = UnsentChoice::ofPieces({&m_shownInstanceId, 1});
};

}  // namespace Orvanta
