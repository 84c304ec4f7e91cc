#pragma once

#include <string>

#include "core/layout/ChildBinder.h"
#include "core/player/Payment.h"

namespace engine {
class Widget;
}  // namespace engine

namespace Orvanta {

class PriceTag;
struct RandomSoldData;
struct ShopSellData;

// A view of the card of one goods; the node keeps all its state.
class ShopCard {
public:
    // A new card with the item's name and box. The layout is part of the package.
    explicit ShopCard(const std::string& itemId);
    explicit ShopCard(Node* node) : m_node(node), m_children(node) {}

    Node* getNode() const { return m_node; }
    Widget* getBuyButton() const;
    bool isSoldOut() const { return m_node->getTag() == 0; }

    void showPrice(int price, int priceType);
    void showDiscount(const ShopSellData& goods);
    // None for 0.
    void showVipMark(int level);
    // Red when the player can't pay it.
    void colorPrice(const ShopSellData& goods);

    void showStock(int left, int limit);
    void showLock(int guildLevel);

private:
    PriceTag& getPriceTag() const;
    void showNote(const std::string& text, const Color4B& color);
    void showSoldOut();
    void endDiscount();
    void addPicture(const std::string& file, const Vec2& position, const std::string& name);

    Node* m_node;
    ChildBinder m_children;
};

}  // namespace Orvanta
