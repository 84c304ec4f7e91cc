#pragma once

#include <functional>

#include "core/layout/OVUIProtocol.h"
#include "engine/ui/Widget.h"
#include "record/types/StoreProductData.h"

namespace engine {
class Sprite;
}

namespace Orvanta {

class OrvantaRichLabel;

// A product in the charge shop.
class ShopListItemNode : public Widget, public OVUIProtocol {
public:
    static ShopListItemNode* create() { return createObject<ShopListItemNode>(); }
    void initAfterCSBLoaded() override;
    void initByData(const StoreProductData& product);

    static bool isCardItem(const StoreProductData& product);
    // It carries the mark of a first purchase.
    bool isShowDouble() const { return m_isShowDouble; }
    Sprite* getBackground() const { return m_background; }

    bool isTouchIn(const Vec2& world) const;
    bool isTouchIn(Touch* touch) const;
    bool onTouchBegan(Touch* touch, Event* event) override;
    void onTouchMoved(Touch* touch, Event* event) override;
    void onTouchEnded(Touch* touch, Event* event) override;
    void onTouchCancelled(Touch* touch, Event* event) override;

    std::function<void(ShopListItemNode* row)> m_tapCallback;

private:
    void _refreshCardItemNodeInfo(const StoreProductData& product);
    void _refreshGoldItemNode(const StoreProductData& product);
    void showMark(const std::string& picture, const std::string& descriptionKey);
    void showDescription(const std::string& text);

    Sprite* m_background = nullptr;
    Node* m_marks = nullptr;
    OrvantaRichLabel* m_descLabel = nullptr;
    bool m_isMoved = false;
    bool m_isShowDouble = false;
};

}  // namespace Orvanta
