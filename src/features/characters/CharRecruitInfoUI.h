#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"

namespace Orvanta {

// Shows a character whom the player can recruit.
class CharRecruitInfoUI : public ModuleUI, public GuideHelper {
public:
    static CharRecruitInfoUI* create(const std::string& characterId) {
        return createObject<CharRecruitInfoUI>(characterId);
    }
    using ModuleUI::init;
    bool init(const std::string& characterId);
};

}  // namespace Orvanta
