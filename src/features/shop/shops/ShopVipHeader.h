#pragma once

namespace engine {
class Armature;
class Label;
class LoadingBar;
class Node;
}  // namespace engine

namespace Orvanta {

// The head of the charge shop and of the VIP window: the VIP level, and how far the next one is.
class ShopVipHeader {
public:
    explicit ShopVipHeader(Node& vipNode);

    // The large digits of a level, in that place.
    static Label* addLevelLabel(Node& place);

    // With the glow the bar moves when that has ended.
    void _refreshVipInfoNode(bool withGlow);

private:
    void showExperience();

    Label* m_levelLabel = nullptr;
    Label* m_expLabel = nullptr;
    LoadingBar* m_bar = nullptr;
    Armature* m_glow = nullptr;
    Node* m_nextInfo = nullptr;
    Label* m_chargeLabel = nullptr;
    Label* m_nextLevelLabel = nullptr;
};

}  // namespace Orvanta
