#pragma once

#include <string>

namespace engine {
class Armature;
class Label;
class Node;
}  // namespace engine

namespace Orvanta {

// A chest along a progress bar: a button laid out as "UI/Common/RewardChest.csb".
class RewardChest {
public:
    enum class State { closed, full, opening, open };

    // There are four looks, from 1.
    RewardChest(Node* button, int look);
    // A button without a caption, whose glow stands elsewhere.
    RewardChest(Node* button, int look, Node* glow);

    void show(State state);
    void setCaption(const std::string& text);
    Node* getButton() const { return m_button; }

private:
    Node* m_button;
    int m_look;
    Node* m_highlight = nullptr;
    Armature* m_chest = nullptr;
    Label* m_caption = nullptr;
};

}  // namespace Orvanta
