#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "core/layout/OVUIProtocol.h"
#include "core/layout/loadWidget.h"
#include "engine/ui/Widget.h"
#include "features/activities/activities/ActivityRef.h"

namespace Orvanta {

class ItemBoxWithText;

// One exchange: what it takes, an arrow, and what it gives, as far as five boxes go.
class ExchangeGoodsItemNode : public Widget, public OVUIProtocol {
public:
    static ExchangeGoodsItemNode* create() { return createObject<ExchangeGoodsItemNode>(); }
    static ExchangeGoodsItemNode* createFromCSB(const std::string& file) {
        return loadWidget<ExchangeGoodsItemNode>(file);
    }
    void initAfterCSBLoaded() override;

    void refresh(const ActivityRef& activity, int step);

    std::function<void()> m_exchangeCallback;

private:
    enum class Side { ingredients, rewards };

    // Each takes the first free box and answers the next.
    int refreshIconsPart(const std::vector<std::string>& goods, int next, Side side);
    int refreshArrowIcon(int next);
    // False for an unknown item.
    static bool refreshItem(const std::string& goods, ItemBoxWithText& box, Side side);

    static constexpr int kBoxes = 5;
    std::array<ItemBoxWithText*, kBoxes> m_boxes{};
    Node* m_arrow = nullptr;
};

}  // namespace Orvanta
