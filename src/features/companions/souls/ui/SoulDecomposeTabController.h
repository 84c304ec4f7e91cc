#pragma once

#include <vector>

#include "features/companions/souls/ui/SoulTabController.h"

namespace Orvanta {

class ButtonWithLabel;
class ItemBoxWithText;
class SoulSetNumNode;
struct Ingredient;
struct ItemDataInfo;

// The tab that breaks a chosen number of the soul's shards down, and shows beforehand what they may yield.
class SoulDecomposeTabController : public SoulTabController {
public:
    using SoulTabController::SoulTabController;

    void onStartup() override;
    void onChangeSoul() override;
    void refreshUI() override;
    bool needMainIcon() const override { return false; }
    bool needHelpDetail() const override { return false; }

    void refreshSrcIcon();
    void refreshDstIcon();
    void refreshBtn();
    static ItemBoxWithText* createItemBox(const Ingredient& yield);
    void onDeBtnClicked();

private:
    // What is decomposed; null when the tables lack it.
    const ItemDataInfo* findSource() const;
    int _getMaxValue() const;
    static void showYields(Node& row, const std::vector<Ingredient>& yields);
    void _reqDecompose();

    SoulSetNumNode* m_counter = nullptr;
    ItemBoxWithText* m_sourceBox = nullptr;
    Node* m_certainRow = nullptr;
    Node* m_possibleRow = nullptr;
    ButtonWithLabel* m_button = nullptr;
};

}  // namespace Orvanta
