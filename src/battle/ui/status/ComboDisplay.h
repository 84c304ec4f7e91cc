#pragma once

namespace engine {
class Armature;
class Label;
class LoadingBar;
class Sprite;
}  // namespace engine

namespace Orvanta {

class ControlsLayout;
class EntityObject;

// Counts the fighter's combo up, one hit in each frame, through its four grades.
class ComboDisplay {
public:
    ComboDisplay(Node& layer, const ControlsLayout& layout);

    void _updateComboNodeUI(EntityObject& fighter);

private:
    void countUp(EntityObject& fighter);
    // 0 is the plain look.
    void showGrade(std::size_t grade);
    void beginFever(EntityObject& fighter);
    void end();

    Node& m_layer;
    Node* m_comboNode;
    LoadingBar* m_comboProgressBar;
    Armature* m_comboArmature;
    Label* m_comboLabel;
    Sprite* m_comboSprite;
    // What the highest grade adds to the screen.
    RefVector<Node> m_fever;

    // The counts at which the four grades begin.
    std::vector<int> m_thresholds;
    int m_comboShownCount = 0;
};

}  // namespace Orvanta
