#pragma once

#include <gtest/gtest.h>

#include "config/records/ItemRecords.h"
#include "config/records/LocaleInfoData.h"
#include "config/records/StageConfigRecords.h"
#include "config/tables/FeatureTables.h"
#include "config/tables/ParameterTables.h"
#include "config/tables/RewardTables.h"
#include "config/tables/ShopTables.h"
#include "features/activities/FirstChargeData.h"
#include "features/activities/FulikaData.h"
#include "features/activities/SevenDayTargetData.h"
#include "features/activities/activities/ActivityInfo.h"
#include "features/activities/activities/CarnivalData.h"
#include "features/activities/signin/SevenDaySignData.h"
#include "features/characters/growth/TalentNodeConfig.h"
#include "features/characters/growth/TalentOnlineData.h"
#include "features/guild/GuildDonateLogData.h"
#include "features/guild/GuildMemberData.h"
#include "features/guild/GuildMiniData.h"
#include "features/guild/GuildNodeConfigs.h"
#include "features/guild/GuildRequestJoinData.h"
#include "features/guild/HangupTaskData.h"
#include "features/policy/PolicyChartData.h"
#include "features/shop/shops/RandomSoldData.h"
#include "features/shop/shops/StoreProductData.h"
#include "features/social/chat/SystemBroadcastData.h"
#include "features/social/friends/FriendData.h"
#include "features/social/mail/MailData.h"
#include "features/social/ranks/LeaderBoardData.h"
#include "features/social/ranks/OnlineFakePlayerInfo.h"
#include "modes/pve/FortRankData.h"
#include "modes/pve/RaidTeammateData.h"
#include "modes/pve/RoleHistoryStageData.h"
#include "modes/pve/StudyRoomData.h"
#include "modes/pve/TowerFloorReward.h"
#include "modes/pve/WantedData.h"
#include "modes/pve/boss/PubBossBoardData.h"
#include "modes/pve/boss/PubBossStatusData.h"
#include "modes/pvp/OfflineOppEntData.h"
#include "modes/pvp/PvpBoardData.h"
#include "modes/pvp/PvpLogData.h"
#include "modes/pvp/PvpOppProfileData.h"
#include "modes/pvp/WorldMatchInfo.h"
#include "record/types/AidEntData.h"
#include "record/types/CharPropsData.h"
#include "record/types/CharacterData.h"
#include "record/types/EquipData.h"
#include "record/types/ForgeEntData.h"
#include "record/types/PetData.h"
#include "record/types/PolicyEntData.h"
#include "record/types/PveDuelCharData.h"
#include "record/types/PveDuelStageData.h"
#include "record/types/ServerCardData.h"
#include "record/types/ShenqiData.h"
#include "record/types/StageRecordInfo.h"
#include "record/types/TowerParam.h"
#include "server/RepairErrorInfo.h"
#include "server/ServerInfo.h"
#include "server/pending/OperInfo.h"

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
