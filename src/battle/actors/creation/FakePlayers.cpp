#include "battle/actors/creation/FakePlayers.h"

#include "config/ConfigDataManager.h"
#include "config/tables/getWholeParam.h"
#include "core/base/Chances.h"
#include "core/base/Logging.h"
#include "record/GameRecord.h"
#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {
namespace {

struct RarityRange {
    int low, high;
};
constexpr RarityRange kRarities[] = {{14, 15}, {31, 32}, {39, 40}, {59, 60}, {78, 80}, {91, 91}};

// For each ten levels: a range, and the chance of the next one instead.
struct Bracket {
    int range;
    float chanceOfNext;
};
constexpr Bracket kBrackets[] = {{0, 0.3f}, {0, 0.7f}, {1, 0.7f}, {2, 0.7f}, {3, 0.8f}, {4, 0.8f}};

int drawLevel(UIWorldSceneType scene) {
    static const std::map<UIWorldSceneType, std::string> kPrefixes{{UIWorldSceneType::RaidHub, "raid"},
                                                                   {UIWorldSceneType::Town, "main"},
                                                                   {UIWorldSceneType::Guild, "guild"}};
    const auto prefix = kPrefixes.find(scene);
    if (prefix == kPrefixes.end()) return 1;
    const int low = getWholeParam(prefix->second + "_fakeP_lowLev", 0);
    const int high = getWholeParam(prefix->second + "_fakeP_highLev", 0);
    return Random::between(std::min(low, high), std::max(low, high));
}

std::string drawEquip(const CharacterEntInfo& character, std::size_t part, int rarity) {
    std::string id = ConfigDataManager::getInstance()->chooseEquipInfoIdByJobAndRarity(
        EQUIP_SUB_TYPE_STR[part], character.CharacterType, rarity);
    if (!id.empty()) return id;
    const std::string text = std::string("MainSceneOfflinePlayer: not find the equipInfoId.apartName:") +
                             EQUIP_SUB_TYPE_STR[part] +
                             ",jobType:" + std::to_string(static_cast<int>(character.CharacterType)) +
                             ",chooseRarity:" + std::to_string(rarity);
    LogError("genOfflineOutFightPlayerData", text.c_str());
    return part < character.visual.EquipList.size() ? character.visual.EquipList[part] : "";
}

}  // namespace

int drawFakeEquipRarity(int highestCharLevel) {
    int range = 0;
    if (highestCharLevel > 0) {
        const Bracket& bracket =
            kBrackets[std::min<std::size_t>((highestCharLevel - 1) / 10, std::size(kBrackets) - 1)];
        range = bracket.range + ChooseProbability({1 - bracket.chanceOfNext, bracket.chanceOfNext});
    }
    return Random::between(kRarities[range].low, kRarities[range].high);
}

OnlineFakePlayerMiniInfo drawFakePlayer(UIWorldSceneType scene) {
    ConfigDataManager& config = *ConfigDataManager::getInstance();
    const std::vector<std::string>& characters = config.m_mainCharIdVec;
    OnlineFakePlayerMiniInfo player;
    player.ac = "fakePlayer";
    if (!characters.empty())
        player.charId = characters[Random::between(0, static_cast<int>(characters.size()) - 1)];
    player.name = config.getRandomName({});
    player.level = drawLevel(scene);
    const CharacterEntInfo* character = config.getCharacterEntInfoById(player.charId);
    const int rarity = drawFakeEquipRarity(GameRecord::getInstance()->statistics_maxCharLevel);
    for (std::size_t part = 0; character && part < std::size(EQUIP_SUB_TYPE_STR); ++part)
        player.equips.push_back(drawEquip(*character, part, rarity));
    return player;
}

}  // namespace Orvanta
