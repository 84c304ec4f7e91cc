#pragma once

#include <list>
#include <map>
#include <string>
#include <unordered_map>
#include <vector>

#include "battle/world/files/EnvParam.h"
#include "config/records/DropInfo.h"
#include "engine/base/Geometry.h"
#include "record/types/Mission.h"

namespace Orvanta {

// One map of a stage. With `useRandomMap` both files are lists of names to pick from.
struct MapMapping {
    std::string id;
    std::string mapFile;
    std::string logicFile;
    float mapLength = 0;
    bool useRandomMap = false;
};

// A door between two maps.
struct StageInOutDesc {
    std::string name;
    std::string fromMapId;
    std::string toMapId;
    bool isBidirectional = false;
    bool isHide = false;
    float fromPosX = 0;
    float fromPosY = 0;
    float fromRotate = 0;
    std::string fromSrc;
    bool fromIsLeftRight = false;
    bool isLeft = false;
    bool isUp = false;
    float toPosX = 0;
    float toPosY = 0;
    float toRotate = 0;
    std::string toSrc;
    bool toIsLeftRight = false;
};

struct SpawnGroupMapping {
    // The map on which the group spawns.
    std::string id;
    std::string groupFile;
    int spawnLev = 0;
    int spawnNum = 0;
    int spawnDx = 0;
    int spawnDir = 0;
    int spawnPoint = 0;
};

// A node of the diagram of rooms and doors.
struct TopologyNodeParam {
    // 0 a room, 1 a one-way door, 2 a two-way door.
    int type = 0;
    float posX = 0;
    float posY = 0;
    float rotate = 0;
    float scaleX = 0;
    float scaleY = 0;
    std::string id;
};

enum class WinOrFailed : int { Win = 0, Failed = 1 };

// A condition that wins or fails the stage.
struct WinFailedParam {
    int type = -1;
    float time = 0;
    float resetTime = 0;
    Rect rect;
    int count = 0;
    std::string npcTypeId;
    std::string npcName;
    std::string mapId;
    WinOrFailed winOrFailed = WinOrFailed::Failed;
};

struct TreasurePutInfo {
    int id = 0;
    std::string putMapId;
    int dropId = 0;
    int dropEffectType = 0;
    int width = 0;
    int height = 0;
    int brokenCount = 0;
    int dieCount = 0;
    EnvParam envEle;
};

struct BossInfo {
    std::string bossName;
    std::string mapId;
};

struct EnemySimpleInfo {
    std::string npcTypeId;
};

// A condition for entering the stage: kinds 0 and 2 use the name, 1, 3 and 4 the value.
struct LimitInfo {
    std::string getDesc() const;
    // Whether the player meets it: for windows that offer the stage.
    bool checkIsMatch() const;

    int type = 0;
    std::string name;
    int value = 0;
};

struct TextContent {
    std::string content;
    float time = 0;
};

struct StageTextConfig {
    std::string sound;
    std::vector<TextContent> texts;
};

struct PosHintParam {
    bool hasHint = false;
    std::string targetMap;
    float targetPos = 0;
    std::string npcName;
};

// How the stage draws one of its tasks.
struct TaskRandomParam {
    std::vector<int> randomList;
    std::vector<int> seqList;
    int taskIdx = 0;
    float commonProbability = 0;
    bool hasTask = false;
    bool isMain = false;
};

// Costs, texts, rewards and experience of a stage, and the character that it fixes for the player.
struct SimpleInfo {
    std::string enterMapId;
    int spExpend = 0;
    int enterLimitTimes = 0;
    int suggestFightScore = 0;
    bool isCanUseFriend = false;
    std::vector<std::string> provokers;
    std::string stageDesc;
    std::string stageTitle;
    std::string stageType;
    float enterPos = 0;
    std::vector<std::string> winRewards1;
    std::vector<std::string> winRewards2;
    std::vector<std::string> winRewards3;
    std::vector<std::string> firstWinRewards1;
    std::vector<std::string> firstWinRewards2;
    std::vector<std::string> firstWinRewards3;
    std::vector<std::string> extraPassReward;
    std::vector<std::string> extraRewards;
    std::vector<float> winRewardWeights1;
    std::vector<float> winRewardWeights2;
    std::vector<float> winRewardWeights3;
    int coinGetMin = 0;
    int coinGetMax = 0;
    int charExp = 0;
    int teamExp = 0;
    int firstCoinGetMin = 0;
    int firstCoinGetMax = 0;
    int firstCharExp = 0;
    int firstTeamExp = 0;
    bool isShowEndAni = true;
    std::string bossIcon;
    std::string equipIcon;
    std::string bgMusicId;
    std::map<std::string, PosHintParam> posHint;
    int unlockLevel = 0;
    int firstThreeStarGold = 0;
    bool isForbidReborn = false;
    std::string useNpcTitle;
    std::string useNpcTitleImg;
    std::string useNpcDesc;
    std::string useNpcName;
    std::string useNpcNamePic;
    std::string useNpcGetCon;
    Vec2 useNpcMoveNodeOffset;
    std::string useNpcCharId;
    int useNpcCharLevel = 0;
    std::string useNpcAidId;
    float useNpcAidCD = 0;
    // Only the server's stage record sets it.
    float enemyLevelFixFactor = 1;

    // What the first win pays: the first reward of each list, from the third on.
    std::vector<std::string> getFirstWinPrizes() const;
};

// One stage, as its file describes it.
struct StageInfo {
    std::string name;
    SimpleInfo simpleInfo;
    std::unordered_map<std::string, StageInOutDesc> door;
    std::unordered_map<std::string, MapMapping> mapMapping;
    std::vector<SpawnGroupMapping> spawnGroupMapping;
    std::vector<TopologyNodeParam> topology;
    std::vector<WinFailedParam> winFailed;
    std::string stageScriptFile;
    std::vector<TreasurePutInfo> treasure;
    std::vector<BossInfo> boss;
    std::vector<EnemySimpleInfo> enemyInfo;
    std::list<DropInfo> dropInfo;
    std::map<int, TaskRandomParam> taskConfig;
    std::map<int, Mission> totalTask;
    std::list<LimitInfo> stageLimit;
    StageTextConfig loadingConfig;
    StageTextConfig endingConfig;
    std::vector<std::string> completeRewardInfo;
};

}  // namespace Orvanta
