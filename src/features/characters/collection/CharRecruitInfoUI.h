#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"
#include "features/characters/UnlockFromUI.h"

namespace Orvanta {

class ButtonWithLabel;
struct EntBagData;

// Shows a character whom the player can try out, and recruit with fragments.
class CharRecruitInfoUI : public ModuleUI, public GuideHelper {
public:
    static CharRecruitInfoUI* create(const std::string& characterId) {
        return createObject<CharRecruitInfoUI>(characterId);
    }
    using ModuleUI::init;
    bool init(const std::string& characterId);

    virtual void setFromUI(UnlockFromUI source) { m_source = source; }
    void refreshUI();
    void onInfoUpBtnClicked();
    void onDemoBtnClicked();

    std::function<void(int charInstanceId)> m_recruitedCallback;

private:
    EntBagData getEntry() const;
    void showWhereToGet(const std::string& fragmentId, int count);
    void followLink(const std::string& target);
    void onRecruited();

    std::string m_characterId;
    UnlockFromUI m_source = UnlockFromUI::Unset;
    ButtonWithLabel* m_upBtn = nullptr;
};

// As the town's windows are named for their return; "unset" for all others.
std::string getUnlockFromUIName(UnlockFromUI source);

}  // namespace Orvanta
