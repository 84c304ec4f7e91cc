#pragma once

#include <functional>

#include "config/tables/ShopTables.h"
#include "engine/scene/Node.h"

namespace engine {
class Button;
}

namespace Orvanta {

// A row of the VIP window: the gift for having signed in on so many days.
class SendVipItem : public Node {
public:
    static SendVipItem* createWithData(const SignInGetVipData& gift) {
        return createObject<SendVipItem>(gift);
    }
    using Node::init;
    bool init(const SignInGetVipData& gift);

    // It may take the row off its list.
    std::function<void()> m_claimedCallback;

private:
    void showLevel();
    void _refreshInfo();
    void claim();

    SignInGetVipData m_gift;
    Node* m_root = nullptr;
    Button* m_claimButton = nullptr;
};

}  // namespace Orvanta
