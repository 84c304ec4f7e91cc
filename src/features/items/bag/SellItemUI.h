#pragma once

#include "core/windows/ModuleUI.h"

namespace engine {
class Label;
}

namespace Orvanta {

struct ItemDataInfo;
struct StackKind;

// Sells some or all of a stack. It stays open while pieces remain.
class SellItemUI : public ModuleUI {
public:
    // Null for an unknown item.
    static SellItemUI* create(const std::string& itemId) { return createObject<SellItemUI>(itemId); }
    using ModuleUI::init;
    bool init(const std::string& itemId);

    void refreshNumAndPrice();
    void followRecord();

private:
    void createLabels();
    void select(int count);
    void sell();
    void onSold(int count, int price);
    void showGain(int price) const;

    const ItemDataInfo* m_item = nullptr;
    // Null for a kind that isn't sold by count.
    const StackKind* m_kind = nullptr;
    Label* m_countLabel = nullptr;
    Label* m_priceLabel = nullptr;
    int m_selected = 1;
    int m_owned = 0;
};

}  // namespace Orvanta
