#include "features/characters/collection/FragmentSteps.h"

#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/audio/AudioManager.h"
#include "core/base/FindRecord.h"
#include "core/windows/CommonAlerts.h"
#include "features/characters/popups/RoleUpgradeStarUI.h"
#include "player/rules/DemoStage.h"
#include "record/GameRecord.h"
#include "record/OwnedEntities.h"
#include "record/Untold.h"
#include "record/types/AidEntData.h"
#include "record/types/PolicyEntData.h"
#include "server/functions/WebServersCustom.h"
#include "server/functions/WebServersSkills.h"
#include "town/hub/MainTownScene.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

namespace {

void addStar(auto* entity) {
    if (entity && entity->m_starLevel < kMaxStarLevel) ++entity->m_starLevel;
}

void raiseStarInRecord(const EntBagData& entry) {
    GameRecord& record = *GameRecord::getInstance();
    if (entry.m_type == ItemType::AidRole)
        addStar(findRecord(record.m_aidEntDataMap, entry.m_instanceId));
    else if (entry.m_type == ItemType::PolicyRole)
        addStar(record.getPolicyEntDataByInstanceId(entry.m_instanceId));
    else
        record.upgradeCharStarLevelByInstanceId(entry.m_instanceId);
    const std::string fragmentId = getFragmentIdOf(entry.m_infoId);
    NoticeManager::getInstance()->updateFragment(fragmentId, record.getItemInfoItemCount(fragmentId));
}

void celebrateStar(const EntBagData& entry, int powerBefore, GuideHelper* guide) {
    AudioManager::getInstance()->playSoundEffectOnce("Entstar", true);
    RoleUpgradeStarUI* popup = RoleUpgradeStarUI::create();
    if (popup) popup->playWith(entry, powerBefore, getLeaderPower());
    showGrowthResult(popup, guide);
}

}  // namespace

void requestRecruit(const EntBagData& entry, const std::function<void(bool)>& done) {
    const EntBagInfoViewData view = entry.getInfoViewData();
    const auto take = [fragmentId = view.m_fragmentId, count = view.m_fragmentNeeded,
                       isUntold = Untold({view.m_fragmentId, "fragmentMap"}), done](bool success) {
        if (success && isUntold) GameRecord::getInstance()->addFragments(fragmentId, -count);
        done(success);
    };
    if (entry.m_type != ItemType::PlayRole)
        return WebServersSkills::makeItemByFragmentId(view.m_fragmentId, take);
    WebServersCustom::sendCustomMsg("role/fragment", ValueMap{{"fragment", view.m_fragmentId}},
                                    [take](bool success, const Value&) { take(success); });
}

// The reply tells how many fragments are left.
void requestStarUp(const EntBagData& entry, GuideHelper& asker, const std::function<void(bool)>& done) {
    const Value message =
        ValueMap{{"id", getFragmentIdOf(entry.m_infoId)}, {"instance_id", entry.m_instanceId}};
    WebServersCustom::sendCustomMsg(
        "on_upgrade_star", message,
        [entry, &asker, done, powerBefore = getLeaderPower()](bool success, const Value&) {
            if (success) raiseStarInRecord(entry);
            done(success);
            if (success) celebrateStar(entry, powerBefore, asker.m_parentGuideHelper);
        });
}

void tryCharacterOut(const std::string& characterId, UnlockFromUI source) {
    const std::string twinId = "Demo_" + characterId;
    if (!ConfigDataManager::getInstance()->getCharacterEntInfoById(twinId))
        return showNotice(localized("id_town_locked_desc"));
    if (MainTownScene::getSelf()) MainTownScene::setEnableUpdate(false);
    ModuleUI::clearAllWindow();
    enterDemoStage(twinId, source);
}

}  // namespace Orvanta
