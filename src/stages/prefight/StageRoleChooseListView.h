#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"
#include "features/characters/lists/CharacterListNode.h"

namespace Orvanta {

class ButtonWithLabel;

// Picks a character or an aid for a place in a team; the caller stores it.
class StageRoleChooseListView : public ModuleUI, public GuideHelper {
public:
    // The id is -1 for a character that the player lacks.
    using Pick = CharacterListNode::ClickCallback;

    // No jobs means all of them. Null for a type that is neither character nor aid.
    static StageRoleChooseListView* create(StageType stage, int currentId, RoleType type, const Pick& pick,
                                           UITypeName host, const std::set<JobType>& jobs = {}) {
        return createObject<StageRoleChooseListView>(stage, currentId, type, pick, host, jobs);
    }
    using ModuleUI::init;
    bool init(StageType stage, int currentId, RoleType type, const Pick& pick, UITypeName host,
              const std::set<JobType>& jobs);
    void registerNeedToGuideNode() override;

    CharacterListNode* getList() const { return m_list; }
    RoleType getRoleType() const { return m_roleType; }

    // After the confirm button has closed the window.
    std::function<void()> m_confirmCallback;

private:
    void onPicked(int instanceId, CharListItemNode* item);
    void confirm();

    CharacterListNode* m_list = nullptr;
    RoleType m_roleType = RoleType::Character;
    ButtonWithLabel* m_confirmButton = nullptr;
    Pick m_pick;
};

}  // namespace Orvanta
