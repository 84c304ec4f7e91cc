#pragma once

#include "core/base/LockClick.h"
#include "core/layout/ChildBinder.h"

namespace engine {
class Label;
}

namespace Orvanta {

class ButtonWithLabel;
struct VipInfo;

// The charge shop's page of one VIP level: its privileges, and the reward that it sells once.
class ShopVipPage {
public:
    // The window owns the page, and is kept while a claim waits.
    ShopVipPage(Node& window, Node& page);

    void _refreshVipTequanNode(int level);

private:
    void showRewards(const VipInfo& vip);
    void showPrivileges();
    void showClaimButton(const VipInfo& vip);
    void showPrices(const VipInfo& vip);
    void showArrow(const char* button, const char* picture, bool isShown);
    void claim();

    Node& m_window;
    Node& m_page;
    const ChildBinder m_children;
    Label* m_levelLabel = nullptr;
    ButtonWithLabel* m_claimBtn = nullptr;
    Node* m_prices = nullptr;
    int m_level = 1;
    LockClick m_claimLock;
};

}  // namespace Orvanta
