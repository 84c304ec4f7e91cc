#pragma once

#include "core/layout/OVUIProtocol.h"
#include "core/layout/Places.h"
#include "core/layout/loadWidget.h"
#include "player/items/ItemBoxWithText.h"

namespace Orvanta {

// What the cells of a `RoleScorllView` show.
enum class RightViewType : int { Roles = 0, Aids = 2, Items = 3 };

// A character, an aid or an item as a cell of a `RoleScorllView`. It tells taps from long presses.
class RoleItemNode : public Widget, public OVUIProtocol {
public:
    static RoleItemNode* create() { return createObject<RoleItemNode>(); }
    static RoleItemNode* createFromCsb(const std::string& file) { return loadWidget<RoleItemNode>(file); }
    void initAfterCSBLoaded() override;

    void settypeAndInfo(RightViewType type, const CellItemDataInfo& cell);
    // What sets a text that the layout lacks does nothing.
    void setJobStr(const std::string& name);
    void setMainRoleJob(const std::string& job);
    void setSkillStr(const std::string& skill);
    void setDescription(const std::string& text);
    void setPower(int power);

    void setIsChecked(bool isChecked);
    bool isChecked() const { return m_checked; }
    // Gray while it can't.
    void setCanTouch(bool canTouch);

    // The background's, within the card.
    Rect getBoundingBox() const override;
    // Both count from the middle of the background.
    Vec2 convertToNodeSpace(const Vec2& world) const override;
    Vec2 convertTouchToNodeSpace(Touch* touch) const override;
    // On the background, wherever it lies.
    bool hitTest(const Vec2& world) const override;
    bool onTouchBegan(Touch* touch, Event* event) override;
    void onTouchMoved(Touch* touch, Event* event) override;
    void onTouchEnded(Touch* touch, Event* event) override;
    void onTouchCancelled(Touch* touch, Event* event) override;
    void update(float dt) override;

    ItemBoxWithText* m_icon = nullptr;
    std::function<void(RoleItemNode*, ItemBoxTouchEventType)> m_clickCallback;
    // Seconds.
    float m_longPressTime = 1.5f;

private:
    void showItem(const CellItemDataInfo& cell);
    void centreShortDescription();
    void showAid(int instanceId);
    void showCharacter(int instanceId);
    void setText(const std::string& place, const std::string& text, const LabelLook& look);
    void onTapped() override;
    void endPressTime();
    void report(ItemBoxTouchEventType event);

    RightViewType m_type = RightViewType::Roles;
    Node* m_bg = nullptr;
    bool m_canTouch = true;
    bool m_checked = false;
    // No tap will come of the present touch.
    bool m_touchMoved = false;
    bool m_longPressed = false;
    // -1 without a touch.
    float m_pressTime = -1;
};

// "Power: " and the number in this colour, with markup.
std::string getPowerRichStr(const Color3B& color, int power);

}  // namespace Orvanta
