#include "features/characters/skills/SkillUpgradeUI.h"

#include "app/platform/analytics/umengadapter.h"
#include "core/audio/audio_utils.h"
#include "features/characters/collection/CharRecruitInfoUI.h"
#include "features/characters/lists/CharListItemNode.h"
#include "features/characters/lists/CharacterListNode.h"
#include "features/characters/skills/SkillListNode.h"
#include "player/items/ItemAndRoleWindows.h"
#include "player/notices/RecordNotices.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "server/ServerSession.h"
#include "server/functions/WebServersGrowth.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {
namespace {

const FollowsRecord<SkillUpgradeUI> kFollows;

void upload() {
    serverSession().uploadCacheWebserversOper([](bool) {});
}

std::string skillDotOf(int instanceId) {
    return NoticeManager::getCharUICharKey(instanceId) + "_s";
}

// Who has something to learn comes first, then the stronger.
bool comesBefore(const CharacterData* a, const CharacterData* b) {
    const auto rank = [](const CharacterData& character) {
        return std::pair(NoticeManager::getInstance()->isShowNotice(skillDotOf(character.m_saveInstanceId)),
                         character.getVisualBattlePoint());
    };
    return rank(*a) > rank(*b);
}

}  // namespace

bool SkillUpgradeUI::init() {
    if (!initWithLayout("UI/FuncMenuLayerRes/EquipUI/UpgradeSkillLayer.csb",
                        {bind("char-listview", m_charList), bind("skillInfoNode", m_skillPlace),
                         onTap("close-btn", [this] { close(); })}))
        return false;
    bindList();
    m_curRoleId = GameRecord::getInstance()->getCurRoleId(StageType::Normal, 0);
    refreshSkillInfo();
    fillList();
    return true;
}

void SkillUpgradeUI::onExit() {
    upload();
    WebServersGrowth::keepMainTeam();
    ModuleUI::onExit();
}

void SkillUpgradeUI::refreshSkillInfo() {
    SkillListNode* skills = SkillListNode::showIn(*m_skillPlace, m_curRoleId, SkillListType::SkillWindow);
    if (skills) skills->m_skillUpgradedCallback = skills->m_autoUpgradedCallback = [this] { showPower(); };
}

void SkillUpgradeUI::onCharTabClicked(int instanceId, CharListItemNode* entry) {
    if (instanceId < 0) return offerRecruiting(entry->m_entId);
    audio_utils::playUISound("click");
    if (instanceId != m_curRoleId) upload();
    makeLeader(instanceId);
    markLeader();
}

void SkillUpgradeUI::bindList() {
    m_charList->setItemCreatedCallBack([](int, CharListItemNode* entry) {
        if (const int id = entry->getItemDataInstanceId(); id >= 0)
            NoticeManager::getInstance()->registerNode(skillDotOf(id), entry, {1.2f, 1.2f});
    });
    m_charList->setItemClickCallBack(
        [this](int id, CharListItemNode* entry) { onCharTabClicked(id, entry); });
    m_charList->m_sortFunc = comesBefore;
}

void SkillUpgradeUI::fillList() {
    m_charList->initList(StageType::Normal, RoleType::Character, UITypeName::SkillUpgrade, m_curRoleId, false,
                         nullptr);
}

void SkillUpgradeUI::offerRecruiting(const std::string& characterId) {
    CharRecruitInfoUI* offer = showUnlockRoleUI(characterId);
    if (!offer) return;
    offer->setFromUI(UnlockFromUI::SkillUpgradeUI);
    offer->m_recruitedCallback = [window = RefPtr(this), characterId](int instanceId) {
        window->makeLeader(instanceId);
        window->fillList();
        umengadapter::logEvent("CharUnlockID", characterId);
        window->markLeader();
    };
}

void SkillUpgradeUI::makeLeader(int instanceId) {
    GameRecord::getInstance()->setCurRoleId(instanceId, StageType::Normal, 0);
    m_curRoleId = instanceId;
    refreshSkillInfo();
    showVisibleBattlePointChangeEffect(true);
}

void SkillUpgradeUI::showPower() {
    if (CharListItemNode* entry = m_charList->getListItemByInstanceId(m_curRoleId))
        entry->initByInstanceId(m_curRoleId, RoleType::Character);
}

void SkillUpgradeUI::markLeader() {
    m_charList->unequipAllItemNode();
    if (CharListItemNode* entry = m_charList->getListItemByInstanceId(m_curRoleId)) entry->setIsChecked(true);
}

void SkillUpgradeUI::close() {
    if (!isOnTop()) return;
    upload();
    closeWindow();
}

}  // namespace Orvanta
