#pragma once

#include <functional>
#include <memory>

#include "app/platform/payment/IStoreObserver.h"
#include "core/base/LocalTriggerTimer.h"
#include "core/base/Singleton.h"
#include "core/windows/ModuleUI.h"
#include "features/shop/shops/LoadingFlowerPresenter.h"

namespace engine {
class ListView;
}

namespace Orvanta {

class ButtonWithLabel;
class ShopListItemNode;
class ShopVipHeader;
class ShopVipPage;
struct StoreProductData;

// The shop that sells gold and cards for real money, with the pages of the VIP levels. One is kept for each
// player; `openChargeShop` shows it.
class ShopLayer : public Singleton<ShopLayer>, public ModuleUI, public IStoreObserver {
public:
    // One of its own.
    static ShopLayer* create() { return createObject<ShopLayer>(); }
    ShopLayer();
    ~ShopLayer() override;
    bool init() override;

    void showBuyInfo();
    void showVipInfo();

    static bool isIapGoods(const StoreProductData& product);
    // Tells the player of a forever card that he has already.
    static bool checkCanBuy(const StoreProductData& product);
    void onBuySuccess(const std::string& productId);
    // Null when it isn't listed.
    ShopListItemNode* getShopListItemNodeByItemId(const std::string& productId) const;
    // A product gives double gold again, and its row doesn't say so.
    bool checkNeedRefreshUI() const;

    void onEnter() override;
    void onExit() override;
    void update(float dt) override;
    void OBS_OnRefreshStore() override;

    // After the next purchase.
    std::function<void()> m_doneCallback;

private:
    void _initListView();
    ShopListItemNode* createProductNode(const StoreProductData& product);
    void _buyIOS(const StoreProductData& product);
    void refreshCheckTimer(float dt);
    void showPage(Node* page);

    Node* m_productPage = nullptr;
    Node* m_vipDescNode = nullptr;
    ListView* m_listView = nullptr;
    ButtonWithLabel* m_pageBtn = nullptr;
    std::unique_ptr<ShopVipHeader> m_header;
    std::unique_ptr<ShopVipPage> m_vipPage;

    std::map<std::string, ShopListItemNode*> m_rows;
    // When the list was built.
    bool m_wasDoubleCharge = false;
    LoadingFlowerPresenter m_paySpinner{15};
    LocalTriggerTimer m_checkTimer{5};
};

}  // namespace Orvanta
