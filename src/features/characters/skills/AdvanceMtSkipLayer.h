#pragma once

#include "core/windows/ModuleUI.h"

namespace Orvanta {

class ItemBoxWithText;

// Leads to the stage of a character's story that gives the material for advancing a skill.
class AdvanceMtSkipLayer : public ModuleUI {
public:
    static AdvanceMtSkipLayer* create(const std::string& materialId, const std::string& skillId,
                                      int charInstanceId, int level) {
        return createObject<AdvanceMtSkipLayer>(materialId, skillId, charInstanceId, level);
    }
    using ModuleUI::init;
    bool init(const std::string& materialId, const std::string& skillId, int charInstanceId, int level);

private:
    void offerStage(int charInstanceId, int wantedStage);

    // Until the player has chosen to go.
    bool m_isActive = true;
};

// With its name at the right.
void showAdvanceMaterial(ItemBoxWithText& box, const std::string& materialId);

}  // namespace Orvanta
