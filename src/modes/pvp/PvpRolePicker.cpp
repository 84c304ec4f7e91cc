#include "modes/pvp/PvpRolePicker.h"

#include "core/audio/audio_utils.h"
#include "features/characters/collection/CharRecruitInfoUI.h"
#include "features/characters/lists/CharListItemNode.h"
#include "player/items/ItemAndRoleWindows.h"
#include "player/notices/RecordNotices.h"

namespace Orvanta {

namespace {

void offerRecruit(const PvpRolePicker& picker, StageRoleChooseListView* list,
                  const std::string& characterId) {
    CharRecruitInfoUI* window = showUnlockRoleUI(characterId);
    if (!window) return;
    window->setFromUI(UnlockFromUI::Pvp);
    window->m_recruitedCallback = [picker, list = RefPtr(list), characterId](int charInstanceId) {
        if (CharacterListNode* rows = list->getList())
            rows->initList(StageType::Normal, RoleType::Character, UITypeName::None, picker.getMarkedId(),
                           true, nullptr);
        showVisibleBattlePointChangeEffect(true);
        picker.onRecruited(characterId, charInstanceId);
    };
}

}  // namespace

StageRoleChooseListView* PvpRolePicker::open() const {
    constexpr float kSlideTime = 0.14f;
    // The list gets its handler before it exists.
    const auto list = std::make_shared<StageRoleChooseListView*>();
    const auto pick = [picker = *this, list](int id, CharListItemNode* item) {
        if (id >= 0) {
            audio_utils::playUISound("label");
            picker.onPicked(id);
        } else if (item) {
            offerRecruit(picker, *list, item->m_entId);
        }
    };
    *list = StageRoleChooseListView::create(stage, currentId, RoleType::Character, pick, host);
    if (*list) (*list)->setInOutMode(InOutType::Right, kSlideTime);
    return showWindow(*list);
}

}  // namespace Orvanta
