#pragma once

#include "features/items/pack/ItemScrollView.h"

namespace Orvanta {

// The panel of the pack window: a list, its three tabs and the close button.
class PackItem : public Node, public OVUIProtocol {
public:
    static PackItem* create() { return createObject<PackItem>(); }
    void initAfterCSBLoaded() override;

    void setPackItemsWithPackListByType(ItemType type, const std::string& filter, PackDataSortType sortType);
    void setTouchEnabled(bool isEnabled);
    // Without its tabs the list stays with one kind.
    void setBtnsVisible(bool isVisible);

    ItemScrollView* getItemScrollView() const { return m_list; }
    Button* getCloseButton() const { return m_closeButton; }

    // Hears the kind of a tapped tab.
    std::function<void(ItemType)> m_tabCallback;

private:
    static constexpr int kNoTab = -1;
    static constexpr std::array kTabTypes{ItemType::Equip, ItemType::Material, ItemType::Consumables};

    struct Tab {
        Sprite* mark = nullptr;
        Node* label = nullptr;
    };

    void createLabels();
    void listenToTabs();
    int findTabAt(Touch* touch) const;

    std::array<Tab, 3> m_tabs;
    Button* m_closeButton = nullptr;
    ItemScrollView* m_list = nullptr;
    // The one on which the last touch began.
    int m_pendingTab = kNoTab;
    bool m_isTouchEnabled = true;
};

}  // namespace Orvanta
