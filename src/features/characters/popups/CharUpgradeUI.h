#pragma once

#include <array>
#include <map>

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"
#include "engine/base/Value.h"
#include "record/UnsentChoice.h"

namespace Orvanta {

class CharacterData;
class ItemBoxWithText;

// Raises a character's level with the scrolls that the player takes from five boxes.
class CharUpgradeUI : public ModuleUI, public GuideHelper {
public:
    // Null for a character that the player lacks.
    static CharUpgradeUI* create(int charInstanceId) { return createObject<CharUpgradeUI>(charInstanceId); }
    using ModuleUI::init;
    bool init(int charInstanceId);

    void refreshUI();
    // The scrolls that lie ready stay there, as far as a new record has them.
    void showAnew();
    void onUpgradeClicked();

    std::function<void()> m_upgradedCallback;

private:
    CharacterData* getCharacter() const;
    void takeFromBox(int box);
    void _changePutMtNum(const std::string& itemId, int change);
    void _refreshExpInfo();
    void takeReply(bool success, const ValueMap& reply);
    void playClick();

    int m_charInstanceId = -1;
    const UnsentChoice m_character = UnsentChoice::ofHeroes({&m_charInstanceId, 1});
    std::array<ItemBoxWithText*, 5> m_boxes{};
    std::map<std::string, int> m_placedItems;
    // What is placed reaches the next level.
    bool m_isEnough = false;
};

}  // namespace Orvanta
