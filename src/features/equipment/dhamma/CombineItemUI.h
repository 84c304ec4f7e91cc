#pragma once

#include <functional>
#include <vector>

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"
#include "player/notices/ObservesRecord.h"

namespace engine {
class Armature;
}

namespace Orvanta {

class ButtonWithLabel;
class ItemBoxWithText;
struct ItemDataInfo;

// Combines a material of a manual from its ingredients; afterwards its button puts the material to use.
class CombineItemUI : public ObservesRecord<ModuleUI>, public GuideHelper {
public:
    // Null for what the tables don't know or what has no recipe.
    static CombineItemUI* createByItemId(const std::string& materialId) {
        return createObject<CombineItemUI>(materialId);
    }
    using ModuleUI::init;
    bool init(const std::string& materialId) { return initById(materialId); }
    bool initById(const std::string& materialId);

    void OBS_materialChanged(const std::string& itemId) override;

    // When the effect has played.
    std::function<void()> m_refreshCallback;
    // After the window has closed.
    std::function<void()> m_useCallback;

private:
    enum class State {
        waiting,
        // The request or the effect runs.
        busy,
        // Below another window, without the effect.
        combined,
        ready,
    };

    struct Ingredient {
        std::string id;
        int needed = 0;
        ItemBoxWithText* box = nullptr;
    };

    void showRecipe(const ItemDataInfo& material);
    void refreshCounts();
    void onIngredientClicked(const Ingredient& ingredient);
    void onCombineBtnClicked();
    void onCombined();
    void onEffectEnded();

    std::string m_materialId;
    State m_state = State::waiting;
    std::vector<Ingredient> m_ingredients;
    ItemBoxWithText* m_resultBox = nullptr;
    ButtonWithLabel* m_button = nullptr;
    Armature* m_effect = nullptr;
    std::string m_movement;
};

}  // namespace Orvanta
