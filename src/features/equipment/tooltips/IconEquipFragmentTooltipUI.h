#pragma once

#include "features/equipment/tooltips/PassingTooltip.h"

namespace engine {
class Sprite;
}

namespace Orvanta {

class EquipData;
struct EquipBaseDataInfo;

// The tooltip of a fragment of equipment: the fragment, and below it the piece that it completes.
class IconEquipFragmentTooltipUI : public PassingTooltip {
public:
    static IconEquipFragmentTooltipUI* getInstance();
    static void showTip(const std::string& fragmentId, const Vec2& world);
    static int getVisualBattlePoint(const EquipData* equip, const EquipBaseDataInfo* kind);

    bool init() override;
    void refreshItemInfoPart(const ItemDataInfo* fragment);
    void refreshEquipHeadPart(const ItemDataInfo* piece, const EquipBaseDataInfo* kind);
    void refreshEquipInfoPart(const ItemDataInfo* piece, const Vec2& world);
    void relayout(const Vec2& world);

private:
    Node* m_equipNode = nullptr;
    Label* m_equipNameLabel = nullptr;
    OrvantaRichLabel* m_equipDescLabel = nullptr;
    Sprite* m_kindSprite = nullptr;
};

}  // namespace Orvanta
