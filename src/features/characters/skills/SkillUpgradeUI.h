#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"

namespace Orvanta {

class CharacterListNode;
class CharListItemNode;

// The town's skill window: the characters beside the skills of the chosen one, who also leads the team.
class SkillUpgradeUI : public ModuleUI, public GuideHelper {
public:
    static SkillUpgradeUI* create() { return createObject<SkillUpgradeUI>(); }
    bool init() override;
    void onExit() override;

    void refreshSkillInfo();
    // -1 for a character whom the player lacks.
    void onCharTabClicked(int instanceId, CharListItemNode* entry);

private:
    void bindList();
    void fillList();
    void offerRecruiting(const std::string& characterId);
    void makeLeader(int instanceId);
    void showPower();
    void markLeader();
    void close();

    CharacterListNode* m_charList = nullptr;
    Node* m_skillPlace = nullptr;
    int m_curRoleId = -1;
};

}  // namespace Orvanta
