#pragma once

#include <string>

#include "engine/base/Color.h"

namespace engine {
class DrawNode;
class Label;
class Sprite;
}  // namespace engine

namespace Orvanta {

// The line through a price that has fallen.
DrawNode* createStrike(float length, const Color4F& color = {1, 0, 0});

// A coin and the price beside it, around the origin or as its anchor tells. An old price stands between them,
// struck out, and a caption before them.
class PriceTag : public Node {
public:
    static PriceTag* create(const std::string& coinFile, float fontSize) {
        return createObject<PriceTag>(coinFile, fontSize);
    }
    using Node::init;
    bool init(const std::string& coinFile, float fontSize);

    void setCaption(const std::string& caption);
    void setPrice(const std::string& price, const std::string& oldPrice = "");
    // A dark one, on which the price can be read wherever it stands.
    void addGround();
    // A wider one shrinks.
    void setMaxWidth(float width);

    Label* getLabel() const { return m_price; }

private:
    void lineUp();

    DrawNode* m_ground = nullptr;  // null without one
    Label* m_caption = nullptr;
    Sprite* m_coin = nullptr;
    Label* m_oldPrice = nullptr;
    Node* m_strike = nullptr;
    Label* m_price = nullptr;
    float m_maxWidth = 0;
};

}  // namespace Orvanta
