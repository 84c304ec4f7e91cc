#pragma once

#include <functional>
#include <string>

#include "core/base/LockClick.h"
#include "engine/text/TextAlign.h"
#include "features/equipment/tooltips/TooltipWindow.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

namespace Orvanta {

class EquipData;
class OrvantaRichLabel;
struct EquipBaseDataInfo;

// While the character window is on stage; it alone sets this.
inline bool ____is_in_equip_layer = false;

// The tooltip of a piece of equipment. That of an owned piece leads on to strengthening.
class EquipInfoTooltipUI : public TooltipWindow {
public:
    static EquipInfoTooltipUI* getInstance();
    // The instance, or else the kind.
    static void showTip(const Vec2& world, int instanceId, const std::string& equipId);
    static void hiddenTip();

    // The instance's, or else the kind's; either may be null.
    static std::string getNameStr(const EquipData* equip, const EquipBaseDataInfo* kind);
    static Color3B _getRarityColor(const EquipData* equip, const EquipBaseDataInfo* kind);
    static int getVisualBattlePoint(const EquipData* equip, const EquipBaseDataInfo* kind);
    static int getBaseAtk(const EquipData* equip, const EquipBaseDataInfo* kind);
    static int getBaseDef(const EquipData* equip, const EquipBaseDataInfo* kind);
    static int getBaseHp(const EquipData* equip, const EquipBaseDataInfo* kind);
    static int getBaseSkill(const EquipData* equip, const EquipBaseDataInfo* kind);
    static int getAtk(const EquipData* equip, const EquipBaseDataInfo* kind);
    static int getDef(const EquipData* equip, const EquipBaseDataInfo* kind);
    static int getHp(const EquipData* equip, const EquipBaseDataInfo* kind);
    static int getSkill(const EquipData* equip, const EquipBaseDataInfo* kind);

    bool init() override;
    OrvantaRichLabel* createRichlabel(int fontSize) const;
    void onBtnClicked();

    // The opener sets both after `showTip`. The second goes on to the equipment window.
    std::function<void()> m_closeCallback;
    std::function<void()> m_reinforceSuccessCallback;

private:
    void fill(const EquipData* equip, const EquipBaseDataInfo& kind);
    // Answers the height of the text.
    float showText(Node& place, const std::string& text, TextAlign alignment);
    bool leadsToReinforce() const;
    void openReinforce();
    void close() override;

    Node* m_background = nullptr;
    Label* m_nameLabel = nullptr;
    Sprite* m_kindSprite = nullptr;
    Node* m_attrNode = nullptr;
    Node* m_setNode = nullptr;
    Node* m_button = nullptr;
    Label* m_buttonLabel = nullptr;
    // As the layout has them.
    Size m_baseSize;
    float m_setNodeY = 0;
    float m_buttonY = 0;
    int m_instanceId = -1;
    LockClick m_closeLock;
};

}  // namespace Orvanta
