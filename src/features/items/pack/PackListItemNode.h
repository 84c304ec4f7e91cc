#pragma once

#include "player/items/ItemBoxWithText.h"

namespace Orvanta {

// A piece of equipment or an item as a row of a list.
class PackListItemNode : public Widget, public OVUIProtocol {
public:
    using ClickCallback =
        std::function<void(PackListItemNode* row, ItemBoxWithText* box, ItemBoxTouchEventType event)>;

    static PackListItemNode* create() { return createObject<PackListItemNode>(); }
    // Null when the file's root is no row.
    static PackListItemNode* createFromCsb(const std::string& file);
    void initAfterCSBLoaded() override;

    void setCallback(ClickCallback callback) { m_clickCallback = std::move(callback); }
    void setData(const CellItemDataInfo& cell);
    void setIsChecked(bool isChecked);
    void setItemEquiped(bool isWorn);
    void setArmBgVisible(bool isVisible);
    void refreshPowerByInstanceId(int equipInstanceId);
    // Whether a touch on the set mark shows the piece's tooltip.
    void setSetMarkTouchable(bool isTouchable);
    // Off: the row hears no taps.
    void setCanTouch(bool canTouch) { m_canTouch = canTouch; }

    bool isTouchIn(Touch* touch) const;
    bool isTouchIn(const Vec2& world) const;

    ItemBoxWithText* getIconBox() const { return m_iconBox; }
    const CellItemDataInfo& getCell() const { return m_iconBox->m_cellData; }
    // -1 for everything but equipment.
    int getEquipInstanceId() const { return getCell().equipInstanceId; }
    const std::string& getItemId() const { return m_itemView.id; }
    bool isEquiped() const { return m_isWorn; }

private:
    void listenForTaps();
    void showName();

    Sprite* m_background = nullptr;
    Sprite* m_checkedBackground = nullptr;
    ItemBoxWithText* m_iconBox = nullptr;
    Label* m_textLabel = nullptr;
    Label* m_powerLabel = nullptr;
    // Null in a layout without them.
    std::array<OrvantaRichLabel*, 2> m_attributeLabels{};
    ItemDataInfoBase m_itemView;
    ClickCallback m_clickCallback;
    bool m_hasMoved = false;
    bool m_isWorn = false;
    bool m_canTouch = true;
};

}  // namespace Orvanta
