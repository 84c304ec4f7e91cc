#pragma once

#include "engine/ui/Widget.h"

namespace engine {
class Label;
class ProgressTimer;
}  // namespace engine

namespace Orvanta {

class ControlsLayout;
class EntityObject;
class OperateLayer;
struct SkillCompositeInfo;

// One of the three skill buttons: its icon, its lock and its cool-down.
class SkillButton {
public:
    // The index counts from 0; the flag is the layer's for this button.
    SkillButton(OperateLayer& layer, const ControlsLayout& layout, int index, bool& isEnabled);

    void showSkillOf(const EntityObject& fighter);
    // Empty without a skill.
    const std::string& getSkillId() const { return m_skillId; }
    // The button is off until the time has run out.
    void showCoolDown(float percent, float secondsLeft);
    void unlock();

    Node& group() const { return *m_group; }

private:
    void onTouch(Widget::TouchEventType type);
    void cast();
    void placeIcon(const std::string& file);
    bool isLocked(const std::string& characterId, const SkillCompositeInfo& skill) const;
    void lock();

    OperateLayer& m_layer;
    int m_index;
    bool& m_isEnabled;
    Node* m_group;
    Node* m_iconNode;
    Widget* m_button;
    ProgressTimer* m_cdTimer;
    Label* m_cdLabel;
    std::string m_skillId;
};

}  // namespace Orvanta
