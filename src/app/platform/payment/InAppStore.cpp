/*
 * Keeps the one store object and links it to the platform: `buy` only starts a purchase, and its
 * end comes back separately through the two result methods, which pass it to the delegate.
 */
#include "app/platform/payment/InAppStore.h"

#include "app/platform/java/AndroidHelpers.h"

namespace Orvanta {

void InAppStore::create(std::unique_ptr<IInAppStoreDelegate> delegate) {
    // A delegate passed while a store exists is destroyed when the call ends.
    if (!m_self) m_self.reset(new InAppStore(std::move(delegate)));
}

void InAppStore::destroy() {
    m_self.reset();
}

void InAppStore::buy(const std::string& productId) {
    buyCoinByID(productId);
}

void InAppStore::onBuyItemSucess(const std::string& productId) {
    if (m_delegate) m_delegate->onBuyItemSucess(productId);
}

void InAppStore::onBuyItemFail(const std::string& productId) {
    if (m_delegate) m_delegate->onBuyItemFail(productId);
}

}  // namespace Orvanta
