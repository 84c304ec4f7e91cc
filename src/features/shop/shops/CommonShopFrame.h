#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

class ShopCard;
struct ShopSellData;

// A window of goods, four to a row. It stays hidden until they have come.
class CommonShopFrame : public ModuleUI {
public:
    static CommonShopFrame* create() { return createObject<CommonShopFrame>(); }
    bool init() override;

    virtual bool initFrame();
    // Fills the list, now or later, and then runs the shown callback.
    virtual void getSoldItemDataVec();
    // No goods change nothing.
    virtual void initListView(const std::vector<ShopSellData>& goods);
    virtual ShopCard* initItemNode(const ShopSellData& goods);

protected:
    Node* m_content = nullptr;
    // In the order of the goods.
    std::vector<ShopCard*> m_itemNodes;
    std::function<void()> m_shownCallback;
};

}  // namespace Orvanta
