#include "features/activities/missions/achievements/AchievementRow.h"

#include "battle/ui/overlay/OverlapHint.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/files/ResourceFiles.h"
#include "engine/render/Sprite.h"
#include "features/activities/missions/MissionManager.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersActivities.h"
#include "server/transport/ReturnCodes.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

void AchievementRow::setMission(Mission* mission, bool hasGot) {
    MissionRow::setMission(mission, hasGot);
    if (Node* cover = getChildByName("blackLayer")) {
        cover->setLocalZOrder(100);
        cover->setVisible(hasGot);
    }
    auto* stamp = getChild<Sprite>("img_claim");
    if (!stamp) return;
    stamp->setLocalZOrder(105);
    stamp->setVisible(hasGot || mission->isComplete());
    stamp->setPicture(getLocaleResPathFile(hasGot ? "UI_Stamp1.png" : "UI_Stamp2.png"));
}

void AchievementRow::onClaimeBtnPressed(Ref*, Widget::TouchEventType event) {
    if (event != Widget::TouchEventType::ended || getHasGot()) return;
    const int type = getMissionKey().type;
    const Mission* mission = MissionManager::getInstance()->getUnclaimedMissionByType(type);
    if (!mission || !mission->isComplete()) return;
    audio_utils::playUISound("ach_reward");
    WebServersActivities::getAchievementReward(
        type, [row = RefPtr(this), type, callback = m_claimedCallback](const std::string& code) {
            if (ReturnCodes::checkRetCodeIsOk(code)) row->onClaimed(type, callback);
        });
}

void AchievementRow::onClaimed(int type, const ClaimedCallback& callback) {
    Mission* mission = findRecord(MissionManager::getInstance()->m_allAchievementMap, type);
    if (!mission) return;
    int& points = MissionManager::getInstance()->m_totalAchPoint;
    // After a lost answer the record has it already.
    if (!std::exchange(mission->m_isClaimed, true)) points = clampedSum(points, mission->m_getAchPoint);
    const std::vector<std::string> rewards = mission->rewards;
    NoticeManager::getInstance()->hadClaimAch(type);
    for (const std::string& reward : rewards) {
        if (!ConfigDataManager::getInstance()->getRewardInfoMapByName(reward).ItemId.empty())
            OverlapHint::showGetRewards(localized("get rewards"), reward, 1);
    }
    if (callback) callback(this, rewards);
    GameRecord::getInstance()->save();
}

}  // namespace Orvanta
