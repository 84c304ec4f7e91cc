/*
 * Describes the records of the online configuration: stages with their tasks and drops, rank
 * rewards, forts, ways to get gold, sign-in gifts and localized texts. Where the JSON packs
 * several values into one text, small readers take it apart: lists at ",", ranges at "_" and
 * reward weights at "#". A stage takes two passes: its field list fills the members, then
 * completeStage adds the ranges and separates the weights from the reward names. Rank rewards with
 * the same keys share one template.
 */
#include "config/reading/JsonValues.h"
#include "config/records/LocaleInfoData.h"
#include "config/records/StageConfigRecords.h"
#include "config/tables/FeatureTables.h"
#include "config/tables/RewardTables.h"
#include "config/tables/ShopTables.h"
#include "core/files/AttributeValues.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Numbers.h"
#include "record/json/DescribeRecord.h"

namespace Orvanta {

// What the online configuration alone brings. The tables of the package describe their own records.

static void yesOrNo(const JsonValue& object, const char* key, bool& out) {
    // A flag that the configuration leaves out counts as false.
    out = getJsonBoolValueByString(object, key, false);
}

// Gets the text through getStringByKey before splitting it, and replaces the former content of out
// instead of adding to it.
static void splitConfigText(const JsonValue& object, const char* key, std::vector<std::string>& out) {
    out = splitToStringVector(getStringByKey(object, key, ""), ",");
}

// hasTask and isMain default to true, so an entry has to say false to turn either of them off.
template <>
RecordFields<TaskRandomParam> describe() {
    return {
        {"hasTask", &TaskRandomParam::hasTask, true},
        {"isMain", &TaskRandomParam::isMain, true},
        {"taskIdx", &TaskRandomParam::taskIdx, 0},
        {"randomList", &TaskRandomParam::randomList, splitText},
        {"seqList", &TaskRandomParam::seqList, splitText},
        {"commonProbability", &TaskRandomParam::commonProbability, 0.0f},
    };
}

// "10_20"
static void readRange(const JsonValue& object, const char* key, int& min, int& max) {
    // The range is taken whole or not at all. "10_20" gives 10 and 20, and a third number would be
    // ignored. With a single number, as in "10", neither bound is touched, so min and max keep
    // what the stage held before.
    const std::vector<int> bounds = splitToIntVector(JsonReader::getString(object, key, ""), "_");
    if (bounds.size() < 2) return;
    min = bounds[0];
    max = bounds[1];
}

// "r1#30" is the reward "r1" with the weight 30; without a weight it has 1.
static void splitRewardWeights(std::vector<std::string>& rewards, std::vector<float>& weights) {
    // Both lists stay in step: weights gets one entry for each reward, and weights[i] belongs to
    // rewards[i]. Earlier weights are discarded. Run this just once on a freshly split list,
    // because the names lose their marks here and a second run would set their weights back to 1.
    weights.assign(rewards.size(), 1);
    for (std::size_t i = 0; i < rewards.size(); ++i) {
        // The last "#" separates the weight, so a name may contain one itself: "a#b#5" becomes
        // "a#b" with the weight 5.
        const std::size_t mark = rewards[i].rfind('#');
        if (mark == std::string::npos) continue;
        // The weight must be read before the name is cut, as both lie in the same string and the
        // resize removes the number.
        weights[i] = static_cast<float>(readNumber(rewards[i].c_str() + mark + 1));
        rewards[i].resize(mark);
    }
}

// Needs the field list to have run first, since winRewards1 to winRewards3 must already be split
// into pieces. The firstWinRewards lists and extraPassReward don't pass through here, so a "#" in
// them stays part of the text.
static void completeStage(const JsonValue& object, NetworkStageInfo& stage) {
    readRange(object, "coinGet", stage.coinGetMin, stage.coinGetMax);
    readRange(object, "firstCoinGet", stage.firstCoinGetMin, stage.firstCoinGetMax);
    splitRewardWeights(stage.winRewards1, stage.winRewardProbs1);
    splitRewardWeights(stage.winRewards2, stage.winRewardProbs2);
    splitRewardWeights(stage.winRewards3, stage.winRewardProbs3);
}

// coinGet and firstCoinGet are absent from the list because each fills two members, while an entry
// names one; completeStage reads them. enemyLevelFixFactor falls back to 1, the neutral value for
// a factor, where 0 would wipe out a product.
template <>
RecordFields<NetworkStageInfo> describe() {
    return RecordFields<NetworkStageInfo>{
        {"name", &NetworkStageInfo::name, ""},
        {"firstCharExp", &NetworkStageInfo::firstCharExp, 0},
        {"spExpend", &NetworkStageInfo::spExpend, 0},
        {"stageTitle", &NetworkStageInfo::stageTitle, ""},
        {"enterMapId", &NetworkStageInfo::enterMapId, 0},
        {"isCanUseFriend", &NetworkStageInfo::isCanUseFriend, yesOrNo},
        {"stageScriptFile", &NetworkStageInfo::stageScriptFile, ""},
        {"enterPos", &NetworkStageInfo::enterPos, 0},
        {"isShowEndAni", &NetworkStageInfo::isShowEndAni, yesOrNo},
        {"bgMusicId", &NetworkStageInfo::bgMusicId, ""},
        {"bossIcon", &NetworkStageInfo::bossIcon, ""},
        {"suggestFightScore", &NetworkStageInfo::suggestFightScore, 0},
        {"teamExp", &NetworkStageInfo::teamExp, 0},
        {"firstTeamExp", &NetworkStageInfo::firstTeamExp, 0},
        {"unlockLevel", &NetworkStageInfo::unlockLevel, 0},
        {"firstThreeStarGold", &NetworkStageInfo::firstThreeStarGold, 0},
        {"winRewards1", &NetworkStageInfo::winRewards1, splitText},
        {"winRewards2", &NetworkStageInfo::winRewards2, splitText},
        {"winRewards3", &NetworkStageInfo::winRewards3, splitText},
        {"firstWinRewards1", &NetworkStageInfo::firstWinRewards1, splitText},
        {"firstWinRewards2", &NetworkStageInfo::firstWinRewards2, splitText},
        {"firstWinRewards3", &NetworkStageInfo::firstWinRewards3, splitText},
        {"extraPassReward", &NetworkStageInfo::extraPassReward, splitConfigText},
        {"enemyLevelFixFactor", &NetworkStageInfo::enemyLevelFixFactor, 1.0f},
        {"totalTask", &NetworkStageInfo::totalTask},
        {"taskConfig", &NetworkStageInfo::taskConfig},
    }
        .then(completeStage);
}

template <>
RecordFields<NetWorkDropInfo> describe() {
    return {
        {"id", &NetWorkDropInfo::id},
        {"drop", &NetWorkDropInfo::drop},
        {"probability", &NetWorkDropInfo::probability},
    };
}

// One object names all drops of a list, and in step their probabilities.
template <>
RecordFields<std::vector<DropInfo>> describe() {
    // The field list is empty because the result is built from two parallel texts and not from
    // members of a struct. Drops are appended, so whatever the vector already holds stays in
    // front.
    return RecordFields<std::vector<DropInfo>>{}.then(
        [](const JsonValue& object, std::vector<DropInfo>& drops) {
            std::vector<std::string> names;
            std::vector<float> probabilities;
            splitText(object, "name", names);
            splitText(object, "probability", probabilities);
            // The names decide the count. With the names "a,b,c" and the probabilities "0.5,0.2",
            // the third drop gets 0, and surplus probabilities are cut off. Without this step the
            // loop could read past the end of a shorter list.
            probabilities.resize(names.size());
            for (std::size_t i = 0; i < names.size(); ++i)
                drops.push_back({.drop = names[i], .probability = probabilities[i]});
        });
}

// Works for a type that has MinRank, MaxRank and rewards; note that the JSON key is Reward. A key
// changed here changes for all the types that use the template, so a type with other keys needs a
// list of its own, as GachaScoreRewardData has.
template <class Reward>
static RecordFields<Reward> describeRankReward() {
    return {
        {"MinRank", &Reward::MinRank},
        {"MaxRank", &Reward::MaxRank},
        {"Reward", &Reward::rewards, splitText},
    };
}
template <>
RecordFields<PvpRewardData> describe() {
    return describeRankReward<PvpRewardData>();
}
template <>
RecordFields<PvpRankActivityRewardData> describe() {
    return describeRankReward<PvpRankActivityRewardData>();
}
template <>
RecordFields<PubBossRewardData> describe() {
    return describeRankReward<PubBossRewardData>();
}

// The server has two names for each member. The second one counts.
static void rewardsOfEitherName(const JsonValue& object, const char* key, std::vector<std::string>& out) {
    // The text under key becomes the default for Reward1. A "reward" of "a,b" alone gives a and b;
    // with a Reward1 of "c" beside it, the result is c alone. The name Reward1 is fixed here, so
    // this reader suits only records that use it.
    const std::string former = JsonReader::getString(object, key, "");
    out = splitToStringVector(JsonReader::getString(object, "Reward1", former), ",");
}

// Two entries fill the same member, so their order matters: MinRank and MaxRank must stay below
// min_rank and max_rank to win when both are sent. The rewards have a single entry, as their
// reader looks at both names itself.
template <>
RecordFields<GachaScoreRewardData> describe() {
    return {
        {"min_rank", &GachaScoreRewardData::MinRank},
        {"MinRank", &GachaScoreRewardData::MinRank},
        {"max_rank", &GachaScoreRewardData::MaxRank},
        {"MaxRank", &GachaScoreRewardData::MaxRank},
        {"reward", &GachaScoreRewardData::rewards, rewardsOfEitherName},
    };
}

// The keys resemble those of describeRankReward, but the numbers carry ConfigInt and the rewards
// go through splitConfigText, so the shared template doesn't fit.
template <>
RecordFields<WorldMatchRewardData> describe() {
    return {
        {"Id", &WorldMatchRewardData::Id, ConfigInt{}},
        {"MinRank", &WorldMatchRewardData::MinRank, ConfigInt{}},
        {"MaxRank", &WorldMatchRewardData::MaxRank, ConfigInt{}},
        {"Reward", &WorldMatchRewardData::rewards, splitConfigText},
    };
}

template <>
RecordFields<FortData> describe() {
    return {
        {"fortIcon", &FortData::fortIcon},
        {"title", &FortData::title},
        {"rarity", &FortData::rarity},
        {"holdNowRewardMap", &FortData::holdNowRewardMap},
        {"holdContinueRewardMap", &FortData::holdContinueRewardMap},
        {"stageId", &FortData::stageId},
        {"bossId", &FortData::bossId},
    };
}

template <>
RecordFields<GoldGetWayData> describe() {
    return {
        {"NavId", &GoldGetWayData::NavId},  {"Title", &GoldGetWayData::Title},
        {"Desc", &GoldGetWayData::Desc},    {"Icon", &GoldGetWayData::Icon},
        {"Gold", &GoldGetWayData::Gold, 0},
    };
}

// The JSON key gold fills the member amount.
template <>
RecordFields<SignInGetVipData> describe() {
    return {{"day", &SignInGetVipData::day}, {"gold", &SignInGetVipData::amount}};
}

// A language without a text shows the key.
template <>
RecordFields<LocaleInfoData> describe() {
    // ID comes before the languages because they borrow from it. With the ID "btn_ok" and only en
    // given as "OK", both ch and zh become "btn_ok".
    return {
        {"ID", &LocaleInfoData::ID},
        {"ch", &LocaleInfoData::ch, &LocaleInfoData::ID},
        {"en", &LocaleInfoData::en, &LocaleInfoData::ID},
        {"zh", &LocaleInfoData::zh, &LocaleInfoData::ID},
    };
}

}  // namespace Orvanta
