#pragma once

#include "engine/scene/Layer.h"

namespace Orvanta {

class WinExits;

// The end of a won coin stage: the copper that was picked up.
class CoinResuleUI : public Layer {
public:
    static CoinResuleUI* create();
    CoinResuleUI();
    ~CoinResuleUI() override;
    bool init() override;

private:
    void showTotal(int copper);

    Node* m_rootNode = nullptr;
    std::unique_ptr<WinExits> m_exits;
};

}  // namespace Orvanta
