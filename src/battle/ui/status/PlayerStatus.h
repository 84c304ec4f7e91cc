#pragma once

namespace engine {
class Armature;
class Label;
}  // namespace engine

namespace Orvanta {

class ControlsLayout;
class EntityObject;
class HeadIconWithAnimation;
class OrvantaRichLabel;
class ProgressActionStrip;
class SkillEffect;

// The upper left corner of a battle: the fighter's head and hit points, with the warning when they are low,
// and the coins picked up.
class PlayerStatus {
public:
    // Until the burst is unlocked, the form without its bar takes the place of "StatusNode".
    explicit PlayerStatus(const ControlsLayout& layout);
    ~PlayerStatus();

    void setHeadIcon(const EntityObject& fighter);
    void _updateHpBar(EntityObject& fighter);
    void endLowHpWarning(EntityObject& fighter);
    void setCoinGetNum(int count);

private:
    void useFormWithoutSp(const ControlsLayout& layout);
    void addCoinLabel();
    void beginLowHpWarning(EntityObject& fighter);

    Node* m_headPlace = nullptr;
    HeadIconWithAnimation* m_headIcon = nullptr;
    ProgressActionStrip* m_hpBar = nullptr;
    Label* m_hpPercentLabel;
    std::array<Armature*, 2> m_dyingArmatures;
    Armature* m_coinArmature = nullptr;
    // Null where no coins drop.
    OrvantaRichLabel* m_coinLabel = nullptr;

    // In the prologue a scratch looks grave.
    bool m_isDramatic;
    bool m_isLowHpWarning = false;
    RefPtr<SkillEffect> m_lowHpEffect;
};

}  // namespace Orvanta
