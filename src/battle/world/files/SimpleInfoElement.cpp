#include "battle/world/files/SimpleInfoElement.h"

#include "battle/world/files/StageInfo.h"
#include "config/reading/Fields.h"
#include "config/records/StageConfigRecords.h"
#include "core/files/AttributeValues.h"
#include "core/text/TextHelpers.h"
#include "engine/base/Numbers.h"

namespace Orvanta {
namespace {

std::string withLineBreaks(const std::string& text) {
    return replaceAllStr(text, "\\n", "\n");
}

Vec2 toPoint(const std::string& text) {
    const std::vector<float> numbers = splitToFloatVector(text, ",");
    return numbers.size() >= 2 ? Vec2(numbers[0], numbers[1]) : Vec2();
}

const Fields<SimpleInfo> kSimpleInfoFields{
    {"enterMapId", &SimpleInfo::enterMapId},
    {"spExpend", &SimpleInfo::spExpend, 4},
    {"enterLimitTimes", &SimpleInfo::enterLimitTimes, 4},
    {"suggestFightScore", &SimpleInfo::suggestFightScore, 100},
    {"isCanUseFriend", &SimpleInfo::isCanUseFriend, true},
    {"provokers", &SimpleInfo::provokers},
    {"stageDesc", &SimpleInfo::stageDesc, withLineBreaks},
    {"stageTitle", &SimpleInfo::stageTitle},
    {"stageType", &SimpleInfo::stageType, "normal"},
    {"enterPos", &SimpleInfo::enterPos, 200},
    {"winRewards1", &SimpleInfo::winRewards1},
    {"winRewards2", &SimpleInfo::winRewards2},
    {"winRewards3", &SimpleInfo::winRewards3},
    {"firstWinRewards1", &SimpleInfo::firstWinRewards1},
    {"firstWinRewards2", &SimpleInfo::firstWinRewards2},
    {"firstWinRewards3", &SimpleInfo::firstWinRewards3},
    {"unlockLevel", &SimpleInfo::unlockLevel, -1},
    {"extraRewards", &SimpleInfo::extraRewards},
    {"extraPassReward", &SimpleInfo::extraPassReward},
    {"charExp", &SimpleInfo::charExp},
    {"teamExp", &SimpleInfo::teamExp},
    {"firstCharExp", &SimpleInfo::firstCharExp},
    {"firstTeamExp", &SimpleInfo::firstTeamExp},
    {"firstThreeStarGold", &SimpleInfo::firstThreeStarGold},
    {"isShowEndAni", &SimpleInfo::isShowEndAni},
    {"bossIcon", &SimpleInfo::bossIcon},
    {"equipIcon", &SimpleInfo::equipIcon},
    {"bgMusicId", &SimpleInfo::bgMusicId, "fight1"},
    {"isForbidReborn", &SimpleInfo::isForbidReborn},
    {"useNpcTitle", &SimpleInfo::useNpcTitle},
    {"useNpcTitleImg", &SimpleInfo::useNpcTitleImg},
    {"useNpcDesc", &SimpleInfo::useNpcDesc},
    {"useNpcName", &SimpleInfo::useNpcName},
    {"useNpcNamePic", &SimpleInfo::useNpcNamePic},
    {"useNpcGetCon", &SimpleInfo::useNpcGetCon},
    {"useNpcCharId", &SimpleInfo::useNpcCharId},
    {"useNpcCharLevel", &SimpleInfo::useNpcCharLevel, 1},
    {"useNpcAidId", &SimpleInfo::useNpcAidId},
    {"useNpcAidCD", &SimpleInfo::useNpcAidCD, 15},
    {"useNpcMoveNodeOffset", &SimpleInfo::useNpcMoveNodeOffset, toPoint},
};

std::pair<int, int> toCoinRange(const std::string& text) {
    const std::vector<int> numbers = splitToIntVector(text, ",");
    return numbers.size() == 2 ? std::pair(numbers[0], numbers[1]) : std::pair(50, 100);
}

// A first win without rewards of its own has the common ones.
void completeRewards(std::vector<std::string>& rewards, std::vector<float>& weights,
                     std::vector<std::string>& firstRewards) {
    weights.clear();
    for (std::string& reward : rewards) {
        const std::size_t colon = reward.rfind(':');
        weights.push_back(
            colon == std::string::npos ? 1 : static_cast<float>(readNumber(reward.c_str() + colon + 1)));
        reward = reward.substr(0, colon);
    }
    if (firstRewards.empty()) firstRewards = rewards;
}

}  // namespace

std::vector<std::string> SimpleInfo::getFirstWinPrizes() const {
    std::vector<std::string> prizes;
    for (const auto* rewards : {&firstWinRewards3, &firstWinRewards2, &firstWinRewards1})
        if (!rewards->empty()) prizes.push_back(rewards->front());
    return prizes;
}

void readSimpleInfo(const TiXmlElement& element, SimpleInfo& info) {
    kSimpleInfoFields.read(&element, info);
    completeRewards(info.winRewards1, info.winRewardWeights1, info.firstWinRewards1);
    completeRewards(info.winRewards2, info.winRewardWeights2, info.firstWinRewards2);
    completeRewards(info.winRewards3, info.winRewardWeights3, info.firstWinRewards3);

    const std::string coins = getStringValue(&element, "coinGet", "");
    const std::string firstCoins = getStringValue(&element, "firstCoinGet", "");
    std::tie(info.coinGetMin, info.coinGetMax) = toCoinRange(coins);
    std::tie(info.firstCoinGetMin, info.firstCoinGetMax) =
        toCoinRange(firstCoins.empty() ? coins : firstCoins);
    if (info.firstCharExp == 0) info.firstCharExp = info.charExp;
    if (info.firstTeamExp == 0) info.firstTeamExp = info.teamExp;
}

void overrideSimpleInfo(const NetworkStageInfo& online, SimpleInfo& info) {
    info.enterMapId = std::to_string(online.enterMapId);
    info.enterPos = static_cast<float>(online.enterPos);
    // The server gives characters experience for the first win only.
    info.charExp = 0;
    info.stageTitle = online.stageTitle;
    info.bgMusicId = online.bgMusicId;
    info.bossIcon = online.bossIcon;
    info.isCanUseFriend = online.isCanUseFriend;
    info.isShowEndAni = online.isShowEndAni;
    info.spExpend = online.spExpend;
    info.suggestFightScore = online.suggestFightScore;
    info.firstCharExp = online.firstCharExp;
    info.teamExp = online.teamExp;
    info.firstTeamExp = online.firstTeamExp;
    info.unlockLevel = online.unlockLevel;
    info.firstThreeStarGold = online.firstThreeStarGold;
    info.enemyLevelFixFactor = online.enemyLevelFixFactor;
    info.coinGetMin = online.coinGetMin;
    info.coinGetMax = online.coinGetMax;
    info.firstCoinGetMin = online.firstCoinGetMin;
    info.firstCoinGetMax = online.firstCoinGetMax;
    info.winRewards1 = online.winRewards1;
    info.winRewards2 = online.winRewards2;
    info.winRewards3 = online.winRewards3;
    info.firstWinRewards1 = online.firstWinRewards1;
    info.firstWinRewards2 = online.firstWinRewards2;
    info.firstWinRewards3 = online.firstWinRewards3;
    info.extraPassReward = online.extraPassReward;
    info.winRewardWeights1 = online.winRewardProbs1;
    info.winRewardWeights2 = online.winRewardProbs2;
    info.winRewardWeights3 = online.winRewardProbs3;
}

}  // namespace Orvanta
