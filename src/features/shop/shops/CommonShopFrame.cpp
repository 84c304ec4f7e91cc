#include "features/shop/shops/CommonShopFrame.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "engine/render/Sprite.h"
#include "engine/ui/ScrollView.h"
#include "features/shop/shops/ShopCard.h"
#include "player/money/Payment.h"

namespace Orvanta {

namespace {

constexpr int kCardsInRow = 4;
constexpr float kCardStep = 180;

}  // namespace

bool CommonShopFrame::init() {
    if (!initFrame()) return false;
    setVisible(false);
    m_shownCallback = [this] { setVisible(true); };
    getSoldItemDataVec();
    return true;
}

bool CommonShopFrame::initFrame() {
    Node* titlePlace = nullptr;
    const bool isBuilt =
        initWithLayout("UI/ShopUI/CommonShopFrame.csb", {
                                                            bind("contentListView", m_content),
                                                            bind("titleLabelNode", titlePlace),
                                                            onTap("closeBtn", [this] { closeIfOnTop(); }),
                                                        });
    if (!isBuilt) return false;
    if (Sprite* title = Sprite::create(LocaleManager::getInstance()->getLocaleResPathFile("UI_Titel3.png")))
        titlePlace->addChild(title);
    return true;
}

void CommonShopFrame::getSoldItemDataVec() {
    initListView({});
    m_shownCallback();
}

void CommonShopFrame::initListView(const std::vector<ShopSellData>& goods) {
    if (goods.empty()) return;
    const bool isRefill = !m_itemNodes.empty();
    m_content->removeAllChildren();
    m_itemNodes.clear();
    Node* row = nullptr;
    for (const ShopSellData& offer : goods) {
        const std::size_t column = m_itemNodes.size() % kCardsInRow;
        if (column == 0) {
            row = Node::create();
            row->setContentSize({150, 150});
            row->setPosition(20, kCardStep * m_content->getChildrenCount() + 28);
            m_content->addChild(row);
        }
        ShopCard* card = initItemNode(offer);
        card->setPosition(kCardStep * column + 95, 60);
        card->setScale(0.9f);
        row->addChild(card);
        if (isRefill) card->playRestock();
        m_itemNodes.push_back(card);
    }
    const float height = kCardStep * static_cast<float>(m_content->getChildrenCount());
    if (auto* list = dynamic_cast<ScrollView*>(m_content)) {
        const Size size = list->getContentSize();
        list->setInnerContainerSize({size.width, std::max(size.height, height)});
        // The first goods lie lowest.
        list->jumpToBottom();
    }
}

ShopCard* CommonShopFrame::initItemNode(const ShopSellData& goods) {
    const bool hasOwnIcon = goods.PriceType <= static_cast<int>(CoinType::Pvp);
    ShopCard* card = ShopCard::create(goods.ItemId);
    card->show(
        {.priceType = hasOwnIcon ? goods.PriceType : static_cast<int>(CoinType::Copper),
         .price = ConfigDataManager::getInstance()->getItemDataByName(goods.ItemId)->getSellPrice(-1)});
    return card;
}

}  // namespace Orvanta
