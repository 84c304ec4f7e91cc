#pragma once

#include <memory>
#include <string>

namespace Orvanta {

// Hears how purchases in the phone's store end.
class IInAppStoreDelegate {
public:
    virtual ~IInAppStoreDelegate() = default;
    virtual void onBuyItemSucess(const std::string& productId) = 0;
    virtual void onBuyItemFail(const std::string& productId) = 0;
};

// The phone's own store.
class InAppStore {
public:
    // Does nothing while there is one.
    static void create(std::unique_ptr<IInAppStoreDelegate> delegate);
    static void destroy();

    void buy(const std::string& productId);
    void buyWithIndex(int) {}
    void onBuyItemSucess(const std::string& productId);
    void onBuyItemFail(const std::string& productId);
    bool isAllowPurchase() const { return false; }

    // Null while there is none.
    static inline std::unique_ptr<InAppStore> m_self;

private:
    explicit InAppStore(std::unique_ptr<IInAppStoreDelegate> delegate) : m_delegate(std::move(delegate)) {}

    std::unique_ptr<IInAppStoreDelegate> m_delegate;
};

}  // namespace Orvanta
