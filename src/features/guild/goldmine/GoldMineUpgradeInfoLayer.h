#pragma once

#include <array>
#include <functional>
#include <vector>

#include "core/windows/ModuleUI.h"
#include "record/types/Ingredient.h"

namespace Orvanta {

class ButtonWithLabel;
class ItemBoxWithText;

// What a mine's next level costs and brings. Its opener says what the button does.
class GoldMineUpgradeInfoLayer : public ModuleUI {
public:
    static GoldMineUpgradeInfoLayer* create() { return createObject<GoldMineUpgradeInfoLayer>(); }

    bool init() override;
    void refreshUI(const std::string& userId, int mineId);
    void setIngredients(const std::vector<Ingredient>& materials);
    void setDescString(const std::string& text);
    void onUpgradeBtnClicked();

    std::function<void()> m_upgradeCallback;

private:
    ButtonWithLabel* m_upgradeBtn = nullptr;
    std::array<ItemBoxWithText*, 3> m_boxes{};
};

}  // namespace Orvanta
