#pragma once

#include <memory>

#include "features/shop/shops/CommonShopFrame.h"
#include "player/notices/ObservesRecord.h"

namespace engine {
class Label;
}

namespace Orvanta {

class ButtonWithLabel;
class CopperGoldBannerWrap;
class OrvantaRichLabel;
struct RandomShopGoods;

// The numbers are data.
enum class RandomShopType : int { Town = 0, Guild = 1, Pvp = 2, Duel = 3 };

// A shop whose goods the server draws anew.
class RandomShopLayer : public ObservesRecord<CommonShopFrame> {
public:
    // One for each shop, kept as long as the player stays. It asks for its goods anew when they are old.
    static RandomShopLayer* getInstance(RandomShopType type);
    RandomShopLayer();
    ~RandomShopLayer() override;
    using CommonShopFrame::init;
    bool init(RandomShopType type);

    bool initFrame() override;
    void getSoldItemDataVec() override;
    ShopCard* initItemNode(const ShopSellData& goods) override;

    // In place of those that it had.
    void showGoods(const RandomShopGoods& goods);

    void onEnter() override;
    void onReShow() override;
    void onPushBack() override;
    void OBS_RecordMoneyChanged() override { _refreshItemsCoinColor(); }

private:
    void askForGoods(const std::function<void()>& then);
    void showKind();
    void initInfoView(int restockSeconds, int leftRefreshTimes, int maxRefreshTimes);
    void _refreshLeftFreeTimesInfo();
    // Draws anew each card that shows something else now.
    void _refreshItemsCoinColor();
    void _refreshItemNode(ShopCard* card, const ShopSellData& goods);
    void showBalance();
    bool areGoodsOld() const;
    void showRestock(int secondsLeft);
    void showDiscount(int secondsLeft);
    void _refreshItemDiscountInfo();

    void askToBuy(const std::string& itemId);
    static bool canPayOrTells(const ShopSellData& offer);
    void buy(const std::string& itemId);
    void takePurchase(const ShopSellData& offer, int left, int limit);

    void refresh();
    void _doRefreshList(int cost);

    RandomShopType m_type = RandomShopType::Town;
    // Null until the first list has come.
    std::unique_ptr<RandomShopGoods> m_goods;
    // Server times; the last is 0 without a discount. Each day brings free refreshes.
    std::int64_t m_restockTime = 0;
    std::int64_t m_dayOfGoods = 0;
    int m_vipLevelOfGoods = 0;
    // When another window came above it.
    int m_coveredVipLevel = 0;
    std::int64_t m_discountEndTime = 0;
    int m_leftRefreshTimes = 0;
    int m_maxRefreshTimes = 0;
    bool m_isAskingForGoods = false;
    // The server may sell others by now, or at other prices: those that were asked for never came.
    bool m_lacksNewGoods = false;

    ButtonWithLabel* m_refreshBtn = nullptr;
    Label* m_refreshNumLabel = nullptr;
    Label* m_vipLabel = nullptr;
    Label* m_restockLabel = nullptr;
    OrvantaRichLabel* m_discountLabel = nullptr;
    Node* m_moneyNode = nullptr;
    // The town's shop has the banner, the others the label.
    std::unique_ptr<CopperGoldBannerWrap> m_banner;
    Label* m_balanceLabel = nullptr;
};

}  // namespace Orvanta
