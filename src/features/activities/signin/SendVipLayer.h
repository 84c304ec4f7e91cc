#pragma once

#include <optional>

#include "core/windows/ModuleUI.h"
#include "features/shop/shops/ShopVipHeader.h"
#include "features/shop/shops/ShopVipPage.h"

namespace Orvanta {

class ButtonWithLabel;

// The town's VIP window: below the level, either the gifts for signing in or the privileges of one level.
class SendVipLayer : public ModuleUI {
public:
    static SendVipLayer* create() { return createObject<SendVipLayer>(); }
    ~SendVipLayer() override;
    bool init() override;
    // The charge shop may have made a VIP.
    void onReShow() override { m_header->_refreshVipInfoNode(false); }

    // The VIP level whose privileges are open, or 0.
    int getOpenLevel() const;
    // 0 opens the gifts for signing in.
    void openLevel(int level);
    // A day was signed, or a gift taken.
    void refreshSignInInfo();

    // The open one, or null.
    static inline SendVipLayer* s_current = nullptr;

private:
    void showTomorrow();
    void _initListView();
    void onGiftClaimed();
    void _refreshVipBtn();

    std::optional<ShopVipHeader> m_header;
    std::optional<ShopVipPage> m_privileges;
    Node* m_signInPage = nullptr;
    Node* m_privilegePage = nullptr;
    ButtonWithLabel* m_privilegeBtn = nullptr;
    // Tells that the level has a gift.
    Node* m_giftHint = nullptr;
};

}  // namespace Orvanta
