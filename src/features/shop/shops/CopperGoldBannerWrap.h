#pragma once

#include "core/base/LockClick.h"
#include "player/notices/IGlobalObserver.h"

namespace engine {
class Label;
class Node;
}  // namespace engine

namespace Orvanta {

// The player's gold and copper in a window without the top bar, each with a button that sells more.
class CopperGoldBannerWrap : public IGlobalObserver {
public:
    CopperGoldBannerWrap();
    ~CopperGoldBannerWrap() override;
    CopperGoldBannerWrap(const CopperGoldBannerWrap&) = delete;

    // Either may be null. They belong to the banner's owner.
    void Init(Node* gold, Node* copper);
    void RefreshLabel();
    void OBS_RecordMoneyChanged() override { RefreshLabel(); }

private:
    void buyGold();
    void buyCopper();

    Label* m_goldLabel = nullptr;
    Label* m_copperLabel = nullptr;
    LockClick m_copperLock;
};

}  // namespace Orvanta
