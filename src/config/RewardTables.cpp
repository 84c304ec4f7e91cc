/*
 * The loaders of the reward tables, which take no arguments and return nothing. Each passes its
 * own qualified name to NOT_BUILT as plain text, so renaming a method means changing its string
 * too; the compiler won't notice a difference between the two.
 */
#include "config/RewardTables.h"

namespace Orvanta {

void RewardTables::loadRewardInfo() {
    NOT_BUILT("RewardTables::loadRewardInfo");
}

void RewardTables::loadPvpRewardList() {
    NOT_BUILT("RewardTables::loadPvpRewardList");
}

void RewardTables::loadWorldBossRewardList() {
    NOT_BUILT("RewardTables::loadWorldBossRewardList");
}

void RewardTables::loadGuildBossRewardList() {
    NOT_BUILT("RewardTables::loadGuildBossRewardList");
}

void RewardTables::loadWorldMatchRewardInfo() {
    NOT_BUILT("RewardTables::loadWorldMatchRewardInfo");
}

void RewardTables::loadGachaScoreRewardList() {
    NOT_BUILT("RewardTables::loadGachaScoreRewardList");
}

void RewardTables::loadPvpRankActivityRewardList() {
    NOT_BUILT("RewardTables::loadPvpRankActivityRewardList");
}

void RewardTables::loadDropTable() {
    NOT_BUILT("RewardTables::loadDropTable");
}

}  // namespace Orvanta
