#include "stages/modes/TrialMode.h"

#include "config/tables/ParameterTables.h"
#include "core/base/FindRecord.h"
#include "core/player/NetWorkTime.h"
#include "core/text/TextHelpers.h"
#include "record/GameRecord.h"

namespace Orvanta {

const TrialMode TrialMode::kCoin{.type = StageType::CoinRaid,
                                 .stageKey = "coin",
                                 .levelsParam = "spCoinUnlockLevelList",
                                 .oneKeyText = "id_coinRaid_oneKeyDone",
                                 .coolDownText = "id_coin_raid_enter_cd",
                                 .purchase = "SweepCoinRaid",
                                 .enteredToday = &GameRecord::m_SC_CurCoinRaidEnterTimes,
                                 .allowedToday = &GameRecord::m_SC_MaxCoinRaidEnterTimes,
                                 .nextEntryTime = &GameRecord::m_NextCoinRaidEnterTime};

const TrialMode TrialMode::kExp{.type = StageType::ExpRaid,
                                .stageKey = "exp",
                                .levelsParam = "spExpUnlockLevelList",
                                .oneKeyText = "id_expRaid_oneKeyDone",
                                .coolDownText = "id_exp_raid_enter_cd",
                                .purchase = "SweepExpRaid",
                                .enteredToday = &GameRecord::m_SC_CurExpRaidEnterTimes,
                                .allowedToday = &GameRecord::m_SC_MaxExpRaidEnterTimes,
                                .nextEntryTime = &GameRecord::m_NextExpRaidEnterTime};

int TrialMode::entriesLeft() const {
    return entriesPerDay() - GameRecord::getInstance()->*enteredToday;
}

int TrialMode::entriesPerDay() const {
    return GameRecord::getInstance()->*allowedToday;
}

int TrialMode::coolDownSeconds() const {
    return static_cast<int>(GameRecord::getInstance()->*nextEntryTime - NetWorkTime::getTime());
}

std::optional<int> TrialMode::levelOf(int slot) const {
    const std::vector<int> levels = splitToIntVector(getStringParam(levelsParam), "_");
    const int* level = findRecordAt(levels, slot);
    return level ? std::optional(*level) : std::nullopt;
}

std::string TrialMode::drawStage(int slot) const {
    const std::string* names = findRecord(GameRecord::getInstance()->m_raidStageNameMap, stageKey + std::to_string(slot + 1));
    if (!names || names->empty()) return {};
    const std::vector<std::string> stages = splitToStringVector(*names, ",");
    return stages[Random::between(0, static_cast<int>(stages.size()) - 1)];
}

}  // namespace Orvanta
