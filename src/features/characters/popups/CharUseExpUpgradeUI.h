#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"

namespace Orvanta {

class CharacterData;

// Raises a character by one level, with as many scrolls as that takes. No window of the game opens it yet.
class CharUseExpUpgradeUI : public ModuleUI, public GuideHelper {
public:
    // Null for a character that the player lacks.
    static CharUseExpUpgradeUI* create(int charInstanceId) {
        return createObject<CharUseExpUpgradeUI>(charInstanceId);
    }
    using ModuleUI::init;
    bool init(int charInstanceId);

    void refreshUI();
    void onUpgradeClicked();

    std::function<void()> m_upgradedCallback;

private:
    CharacterData* getCharacter() const;
    void takeReply(const std::string& code, int level, int experience, int usedScrolls);

    int m_charInstanceId = -1;
};

}  // namespace Orvanta
