#pragma once

#include <string>

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Orvanta {

class PriceTag;

// "forgeBtnNode": a button, its caption, and below that what the piece costs.
class ForgeButton {
public:
    void bind(Node* layout);

    void showDull(const std::string& caption) const;
    void showFree(const std::string& caption) const;
    // Red when the player lacks the copper.
    void showCost(const std::string& caption, int copper) const;

private:
    void show(const std::string& picture, const std::string& caption, const std::string& place) const;

    Node* m_node = nullptr;
    Button* m_button = nullptr;
    Label* m_caption = nullptr;
    PriceTag* m_cost = nullptr;
};

}  // namespace Orvanta
