#pragma once

#include <optional>
#include <string>

#include "engine/scene/Node.h"

namespace engine {
class Widget;
}

namespace Orvanta {

class ItemBoxWithText;

// What a card shows of its goods.
struct ShopCardState {
    bool operator==(const ShopCardState&) const = default;
    bool isLocked() const { return guildLevel > 0; }
    bool isSoldOut() const { return !isLocked() && left == 0; }
    bool isDiscounted() const { return discount > 0 && !isSoldOut(); }

    int priceType = 0;
    int price = 0;
    // The price with the discount, and its figure; 0 is none.
    int offPrice = 0;
    int discount = 0;
    // 0 has no mark.
    int vipLevel = 0;
    // Purchases. A card without their number always sells.
    std::optional<int> left;
    int limit = 0;
    // What the goods wait for; 0 when they are unlocked.
    int guildLevel = 0;
    // The player can't pay it.
    bool isTooDear = false;
};

// The card of one goods, with the item's name and box.
class ShopCard : public Node {
public:
    static ShopCard* create(const std::string& itemId) { return createObject<ShopCard>(itemId); }
    using Node::init;
    bool init(const std::string& itemId);

    // Draws the card anew if anything has changed.
    void show(const ShopCardState& state);
    void playRestock();
    Widget* getBuyButton() const { return m_buyButton; }

private:
    void showPrice();
    void showVipMark();
    void showStock();
    void addNote(const std::string& text, const Color4B& color);
    void addPicture(const std::string& file, const Vec2& position, const std::string& name);

    std::optional<ShopCardState> m_state;
    Node* m_layout = nullptr;
    ItemBoxWithText* m_box = nullptr;
    Widget* m_buyButton = nullptr;
    // Above the layout; made anew with each state.
    Node* m_marks = nullptr;
};

}  // namespace Orvanta
