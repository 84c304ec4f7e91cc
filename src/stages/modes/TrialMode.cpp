#include "stages/modes/TrialMode.h"

#include "app/platform/analytics/umengadapter.h"
#include "config/LocaleManager.h"
#include "config/tables/ParameterTables.h"
#include "config/tables/getWholeParam.h"
#include "core/audio/audio_utils.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/text/TextHelpers.h"
#include "core/windows/CommonAlerts.h"
#include "player/items/RewardNotices.h"
#include "player/money/CoinShortage.h"
#include "player/money/DeedPrice.h"
#include "player/money/Payment.h"
#include "player/time/secondsUntil.h"
#include "record/GameRecord.h"
#include "server/functions/WebServersRaids.h"
#include "stages/modes/TeamLevelWatch.h"
#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {

const TrialMode TrialMode::kCoin{.type = StageType::CoinRaid,
                                 .stageKey = "coin",
                                 .levelsParam = "spCoinUnlockLevelList",
                                 .oneKeyText = "id_coinRaid_oneKeyDone",
                                 .coolDownCaption = "id_tongrenxiufu",
                                 .coolDownText = "id_coin_raid_enter_cd",
                                 .purchase = "SweepCoinRaid",
                                 .enteredToday = &GameRecord::m_SC_CurCoinRaidEnterTimes,
                                 .allowedToday = &GameRecord::m_SC_MaxCoinRaidEnterTimes,
                                 .nextEntryTime = &GameRecord::m_NextCoinRaidEnterTime};

const TrialMode TrialMode::kExp{.type = StageType::ExpRaid,
                                .stageKey = "exp",
                                .levelsParam = "spExpUnlockLevelList",
                                .oneKeyText = "id_expRaid_oneKeyDone",
                                .coolDownCaption = "id_jingjifuhuang",
                                .coolDownText = "id_exp_raid_enter_cd",
                                .purchase = "SweepExpRaid",
                                .enteredToday = &GameRecord::m_SC_CurExpRaidEnterTimes,
                                .allowedToday = &GameRecord::m_SC_MaxExpRaidEnterTimes,
                                .nextEntryTime = &GameRecord::m_NextExpRaidEnterTime};

int TrialMode::entriesLeft() const {
    return std::max(clampedDifference(entriesPerDay(), GameRecord::getInstance()->*enteredToday), 0);
}

int TrialMode::entriesPerDay() const {
    return GameRecord::getInstance()->*allowedToday;
}

int TrialMode::coolDownSeconds() const {
    return secondsUntil(GameRecord::getInstance()->*nextEntryTime);
}

std::optional<int> TrialMode::levelOf(int slot) const {
    const std::vector<int> levels = splitToIntVector(getStringParam(levelsParam), "_");
    const int* level = findRecordAt(levels, slot);
    return level ? std::optional(*level) : std::nullopt;
}

std::string TrialMode::drawStage(int slot) const {
    const std::string* names =
        findRecord(GameRecord::getInstance()->m_raidStageNameMap, stageKey + std::to_string(slot + 1));
    if (!names || names->empty()) return {};
    const std::vector<std::string> stages = splitToStringVector(*names, ",");
    return stages[Random::between(0, static_cast<int>(stages.size()) - 1)];
}

int TrialMode::oneKeyCost() {
    return clampedSum(getWholeParam("oneKeyCost_a", 1), getWholeParam("oneKeyCost_b", 1));
}

bool TrialMode::checkEntryIsLeft() const {
    if (entriesLeft() > 0) return true;
    audio_utils::playUISound("diliu_fail");
    showNotice(localized("id_raid_enterTimes_end"));
    return false;
}

void TrialMode::enter(const std::string& stageName) const {
    const auto begin = [this, stageName](bool isOk) {
        if (isOk) StageGlobalInfoManager::renew()->enterRaidStage(stageName, type);
    };
    type == StageType::ExpRaid ? WebServersRaids::enterExpRaid(begin) : WebServersRaids::enterCoinRaid(begin);
}

void TrialMode::finishForGold(const std::string& stageName, const std::function<void()>& done) const {
    if (!checkEntryIsLeft()) return;
    const int cost = oneKeyCost();
    if (!checkCanPayCost(cost, CoinType::Gold, false)) {
        showNoCoinAlert(CoinType::Gold, "");
        return;
    }
    const auto finish = [this, cost, done, price = DeedPrice(cost, CoinType::Gold), watch = TeamLevelWatch()](
                            bool isOk, int copper = 0) {
        if (!isOk) return;
        price.take();
        if (copper > 0) grantRewards({"Copper_Coin:" + std::to_string(copper)});
        watch.celebrateRise();
        audio_utils::playUISound("sl_oneKeySuccess");
        umengadapter::buy(purchase, 1, cost, "", "", "");
        done();
    };
    type == StageType::ExpRaid ? WebServersRaids::oneKeyDoneExpRaid(stageName, finish)
                               : WebServersRaids::oneKeyDoneCoinRaid(stageName, 1, finish);
}

}  // namespace Orvanta
