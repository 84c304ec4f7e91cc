#pragma once

#include <functional>
#include <string>

#include "core/windows/ModuleUI.h"
#include "features/companions/StatLabels.h"

namespace Orvanta {

class ButtonWithLabel;
class ItemBoxWithText;
struct PetGemInfo;

// One kind of gem: what it adds, to be composed into the next level or fitted into a slot.
class GemComposeUI : public ModuleUI {
public:
    // Null for a gem that the table lacks.
    static GemComposeUI* create(const std::string& gemId) { return createObject<GemComposeUI>(gemId); }

    using ModuleUI::init;
    bool init(const std::string& gemId);

    // A gem that the table lacks leaves the shown one.
    void _refreshGemInfo(const std::string& gemId, bool playsEffects);

    // After the window has closed.
    std::function<void(const std::string& gemId)> m_setIntoSlotCallback;
    std::function<void()> m_afterComposeCallback;

private:
    bool canCompose() const;
    void compose();
    void fit();
    void showBox();
    void playEffects();

    // Of the table, which keeps its entries for good.
    const PetGemInfo* m_gem = nullptr;
    StatLabels m_stats;
    ButtonWithLabel* m_composeBtn = nullptr;
    ItemBoxWithText* m_box = nullptr;
};

}  // namespace Orvanta
