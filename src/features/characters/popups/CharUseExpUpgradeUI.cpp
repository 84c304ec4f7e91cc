#include "features/characters/popups/CharUseExpUpgradeUI.h"

#include "app/start/BuildSwitches.h"
#include "config/LocaleManager.h"
#include "core/audio/AudioManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/base/LockClick.h"
#include "core/files/ResourceFiles.h"
#include "engine/text/Label.h"
#include "features/characters/popups/CharLevelLine.h"
#include "player/rules/AppointConfigId.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersItems.h"
#include "server/transport/ReturnCodes.h"

namespace Orvanta {

namespace {

// 0 at the top level.
int countScrollsNeeded(const CharacterData& character) {
    const int needed = CharacterData::getNeedExp(character.m_saveLevel);
    if (needed < 0) return 0;
    return std::max(1, clampedSum(clampedDifference(needed, character.m_saveExp), getExpScrollExp() - 1) /
                           getExpScrollExp());
}

}  // namespace

bool CharUseExpUpgradeUI::init(int charInstanceId) {
    m_charInstanceId = charInstanceId;
    if (!getCharacter() ||
        !initWithLayout("UI/FuncMenuLayerRes/EquipUI/CharUseExpUpgradeLayer.csb",
                        {onTap("closeBtn", [this] { closeIfOnTop(); }),
                         onTap("upgradeBtn", onceInHaste([this] { onUpgradeClicked(); }))}))
        return false;
    refreshUI();
    return true;
}

void CharUseExpUpgradeUI::refreshUI() {
    const CharacterData* character = getCharacter();
    if (!character) return;
    showCharLevelLine(*m_rootNode, *character, 0);
    ChildBinder(m_rootNode)
        .g<Label*>("scrolls-label")
        ->setString(localized("id_expScrolls_%d_%d", GameRecord::getInstance()->getExpScrollCount(),
                              countScrollsNeeded(*character)));
}

void CharUseExpUpgradeUI::onUpgradeClicked() {
    const CharacterData* character = getCharacter();
    if (!character) return;
    const int scrolls = countScrollsNeeded(*character);
    if (scrolls < 1 || scrolls > GameRecord::getInstance()->getExpScrollCount() || isOfflineVer())
        return closeIfOnTop();
    WebServersItems::useExpAddItem(AppointConfigId::getExpScrollItemId(), m_charInstanceId, scrolls,
                                   [self = RefPtr<CharUseExpUpgradeUI>(this)](
                                       const std::string& code, int level, int experience, int used) {
                                       self->takeReply(code, level, experience, used);
                                   });
}

CharacterData* CharUseExpUpgradeUI::getCharacter() const {
    return findRecord(GameRecord::getInstance()->m_characterDataMap, m_charInstanceId);
}

void CharUseExpUpgradeUI::takeReply(const std::string& code, int level, int experience, int usedScrolls) {
    CharacterData* character = getCharacter();
    // A reply without a level reads as 0.
    if (code == ReturnCodes::RET_OK && character && level > 0) {
        AudioManager::getInstance()->playSoundEffectOnce("char_levelUp", true);
        character->setCurLevel(level);
        character->m_saveExp = experience;
        GameRecord::getInstance()->addExpScroll(-usedScrolls);
    }
    refreshUI();
    if (m_upgradedCallback) m_upgradedCallback();
}

}  // namespace Orvanta
