#pragma once

#include <string>

#include "features/equipment/forge/ForgeButton.h"

namespace Orvanta {

class OrvantaRichLabel;

// What the forge tells about the choices: the piece to come, its chances, and the cost on the forge button.
class ForgePanel {
public:
    void bind(Node* layout);

    void askForMaterial() const;
    void showProspect(const std::string& smithTitle, const std::string& typeName, int raritySum) const;

    void showButtonWaiting() const;
    void showButtonForging() const;
    void showButtonReady(int cost) const;
    void showVipLine() const;

private:
    void clearInfo() const;

    Node* m_nameNode = nullptr;
    Node* m_chancesNode = nullptr;
    Node* m_typeNode = nullptr;
    ForgeButton m_button;
    OrvantaRichLabel* m_vipLabel = nullptr;
};

// By which the player's VIP level multiplies the cost.
float getVipForgeFactor();
// A rich text with a black outline, in front.
OrvantaRichLabel* addForgeText(Node& parent, const std::string& text, float fontSize, float width, float y);

}  // namespace Orvanta
