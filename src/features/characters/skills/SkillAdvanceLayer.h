#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Takes a skill over a level that copper and points can't buy, for a material.
class SkillAdvanceLayer : public ModuleUI {
public:
    static SkillAdvanceLayer* create(const std::string& skillId, int charInstanceId, int level) {
        return createObject<SkillAdvanceLayer>(skillId, charInstanceId, level);
    }
    using ModuleUI::init;
    bool init(const std::string& skillId, int charInstanceId, int level);

    std::function<void()> m_advancedCallback;

private:
    void showSkill();
    // Whether the player has enough of it.
    bool showMaterial();
    void showWhereToGet(const std::string& materialId);
    void advance();

    std::string m_skillId;
    int m_charInstanceId = -1;
    int m_level = 0;
};

}  // namespace Orvanta
