#pragma once

#include <gtest/gtest.h>

#include "config/FeatureTables.h"
#include "config/ItemRecords.h"
#include "config/LocaleInfoData.h"
#include "config/ParameterTables.h"
#include "config/RewardTables.h"
#include "config/ShopTables.h"
#include "config/StageConfigRecords.h"
#include "features/activities/ActivityInfo.h"
#include "features/activities/CarnivalData.h"
#include "features/activities/FirstChargeData.h"
#include "features/activities/FulikaData.h"
#include "features/activities/SevenDaySignData.h"
#include "features/activities/SevenDayTargetData.h"
#include "features/characters/TalentNodeConfig.h"
#include "features/characters/TalentOnlineData.h"
#include "features/guild/GuildDonateLogData.h"
#include "features/guild/GuildMemberData.h"
#include "features/guild/GuildMiniData.h"
#include "features/guild/GuildNodeConfigs.h"
#include "features/guild/GuildRequestJoinData.h"
#include "features/guild/HangupTaskData.h"
#include "features/policy/PolicyChartData.h"
#include "features/shop/RandomSoldData.h"
#include "features/shop/StoreProductData.h"
#include "features/social/FriendData.h"
#include "features/social/LeaderBoardData.h"
#include "features/social/MailData.h"
#include "features/social/OnlineFakePlayerInfo.h"
#include "features/social/SystemBroadcastData.h"
#include "modes/pve/FortRankData.h"
#include "modes/pve/PubBossBoardData.h"
#include "modes/pve/PubBossStatusData.h"
#include "modes/pve/RaidTeammateData.h"
#include "modes/pve/RoleHistoryStageData.h"
#include "modes/pve/StudyRoomData.h"
#include "modes/pve/TowerFloorReward.h"
#include "modes/pve/WantedData.h"
#include "modes/pvp/OfflineOppEntData.h"
#include "modes/pvp/PvpBoardData.h"
#include "modes/pvp/PvpLogData.h"
#include "modes/pvp/PvpOppProfileData.h"
#include "modes/pvp/WorldMatchInfo.h"
#include "record/AidEntData.h"
#include "record/CharPropsData.h"
#include "record/CharacterData.h"
#include "record/EquipData.h"
#include "record/ForgeEntData.h"
#include "record/PetData.h"
#include "record/PolicyEntData.h"
#include "record/PveDuelCharData.h"
#include "record/PveDuelStageData.h"
#include "record/ServerCardData.h"
#include "record/ShenqiData.h"
#include "record/StageRecordInfo.h"
#include "record/TowerParam.h"
#include "server/OperInfo.h"
#include "server/RepairErrorInfo.h"
#include "server/ServerInfo.h"

namespace Orvanta {

// Every record type with a JSON form.
template <class... Records>
struct RecordTypes {
    template <template <class> class Function>
    static void forEach() {
        (Function<Records>()(), ...);
    }
};

using DescribedRecords = RecordTypes<
    ActivityExtraInfo, ActivityInfo, AidEntData, CarnivalFinalRewardData, CarnivalInfoData, CarnivalTaskData,
    CharPropsData, CharacterData, EquipData, FirstChargeData, ForgeEntData, FortData, FortHoldGuildInfoData,
    FortScoreRankData, FriendData, FulikaData, GachaItemInfo, GachaScoreRewardData, GoldGetWayData,
    GuessRecordData, GuildDonateLogData, GuildLevelNodeConfig, GuildMemberData, GuildMiniData,
    GuildRequestJoinData, GuildRoleNodeConfig, HangupTaskConfig, HangupTaskData, LeaderBoardData,
    LocaleInfoData, MailData, MatchMsgData, MatchRecordData, Mission, NetWorkDropInfo, NetworkStageInfo,
    NwGuildBuildLevelNodeData, OfflineOppEntData, OnlineFakePlayerInfo, OnlineFakePlayerUnlockCharInfo,
    OperInfo, PetData, PetGemInfo, PolicyChartData, PolicyEntData, PropSlotData, PubBossBoardData,
    PubBossRewardData, PubBossStatusData, PveDuelBossData, PveDuelCharData, PveDuelStageData, PvpBoardData,
    PvpLogData, PvpLogOppData, PvpOppProfileData, PvpRankActivityRewardData, PvpRewardData, RaidTeammateData,
    RandomSoldData, RepairErrorInfo, RoleHistoryStageData, ScheduleData, ServerCardData, ServerInfo,
    SevenDaySignData, SevenDayTargetData, ShenqiData, ShopSellData, SingleMatchData, SinglePlayerInfo,
    SkillAdvanceSingleData, StageRecordInfo, StageTaskRecord, StoreProductData, StudyRoomData,
    SystemBroadcastData, TalentNodeConfig, TalentOnlineData, TaskRandomParam, TowerFloorReward, TowerParam,
    TowerRoleParam, WantedData, WorldMatchInfo, WorldMatchRewardData>;

}  // namespace Orvanta
