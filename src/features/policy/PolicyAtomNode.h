#pragma once

#include "core/layout/OVUIProtocol.h"
#include "engine/ui/Widget.h"
#include "features/characters/lists/RoleType.h"
#include "record/types/LogicColorType.h"

namespace engine {
class Button;
class Sprite;
}  // namespace engine

namespace Orvanta {

// A square of the formation: its occupant's picture and four coloured sides, numbered from 1.
class PolicyAtomNode : public Node, public OVUIProtocol {
public:
    static constexpr int kSides = 4;
    static constexpr int kEmpty = -1;

    static PolicyAtomNode* create() { return createObject<PolicyAtomNode>(); }
    void initAfterCSBLoaded() override;

    // Slot 0 always shows a character; outside a board the slot is -1. What the record lacks leaves it empty.
    void refreshByInstanceId(int instanceId, RoleType type, int slot);
    void clearCharInfo();
    void setCharIcon(const std::string& picture);
    int getInstanceId() const { return m_instanceId; }
    RoleType getRoleType() const { return m_roleType; }

    void setColor(int side, LogicColorType color);
    using Node::setColor;
    LogicColorType getSideColor(int side) const;
    // Null when the layout lacks it.
    Sprite* getColorBgByIndex(int side) const;
    void setBlink(int side);
    void disableBlink(int side);
    bool isBlinking(int side) const;

    void setIsLocked(bool isLocked);
    void setIsChecked(bool isChecked);
    void enableCharBtnTouch(bool isEnabled);
    // Hears the occupant's instance id after a tap, but not after a long press.
    void setCharBtnCallback(const std::function<void(int)>& callback) { m_tapCallback = callback; }

private:
    bool showPiece(int instanceId);
    bool showCharacter(int instanceId);
    bool showAid(int instanceId);
    Sprite* findGlow(int side) const;
    void onButtonTouched(Widget::TouchEventType type);

    Button* m_charButton = nullptr;
    Node* m_lockNode = nullptr;
    int m_instanceId = kEmpty;
    RoleType m_roleType = RoleType::Character;
    float m_pressTime = 0;
    std::function<void(int)> m_tapCallback;
};

}  // namespace Orvanta
