/*
 * Turns a list of types into a compile-time loop, so that one check written as a class template
 * can run over the record types named here. RecordTypes holds no data; the alias DescribedRecords
 * fixes the list, and a test hands its template to forEach, as in
 * DescribedRecords::forEach<SurvivesStrangeValues>(). A type takes part only by being named in the
 * alias, so a new record has to be added there or those loops pass over it without notice. Such
 * checks need types that can be default constructed and copied, and that JsonReader::autoConvert
 * and recordFields accept.
 */
#pragma once

#include <gtest/gtest.h>

#include "config/records/ItemRecords.h"
#include "config/records/LocaleInfoData.h"
#include "config/records/StageConfigRecords.h"
#include "config/tables/FeatureTables.h"
#include "config/tables/ParameterTables.h"
#include "config/tables/RewardTables.h"
#include "config/tables/ShopTables.h"
#include "record/types/ActivityInfo.h"
#include "record/types/AidEntData.h"
#include "record/types/CarnivalData.h"
#include "record/types/CharPropsData.h"
#include "record/types/CharacterData.h"
#include "record/types/EquipData.h"
#include "record/types/FirstChargeData.h"
#include "record/types/ForgeEntData.h"
#include "record/types/FortRankData.h"
#include "record/types/FriendData.h"
#include "record/types/FulikaData.h"
#include "record/types/GuildDonateLogData.h"
#include "record/types/GuildMemberData.h"
#include "record/types/GuildMiniData.h"
#include "record/types/GuildNodeConfigs.h"
#include "record/types/GuildRequestJoinData.h"
#include "record/types/HangupTaskData.h"
#include "record/types/LeaderBoardData.h"
#include "record/types/MailData.h"
#include "record/types/OfflineOppEntData.h"
#include "record/types/OnlineFakePlayerInfo.h"
#include "record/types/OperInfo.h"
#include "record/types/PetData.h"
#include "record/types/PolicyChartData.h"
#include "record/types/PolicyEntData.h"
#include "record/types/PubBossBoardData.h"
#include "record/types/PubBossStatusData.h"
#include "record/types/PveDuelCharData.h"
#include "record/types/PveDuelStageData.h"
#include "record/types/PvpBoardData.h"
#include "record/types/PvpLogData.h"
#include "record/types/PvpOppProfileData.h"
#include "record/types/RaidTeammateData.h"
#include "record/types/RandomSoldData.h"
#include "record/types/RepairErrorInfo.h"
#include "record/types/RoleHistoryStageData.h"
#include "record/types/ServerCardData.h"
#include "record/types/ServerInfo.h"
#include "record/types/SevenDaySignData.h"
#include "record/types/SevenDayTargetData.h"
#include "record/types/ShenqiData.h"
#include "record/types/StageRecordInfo.h"
#include "record/types/StoreProductData.h"
#include "record/types/StudyRoomData.h"
#include "record/types/SystemBroadcastData.h"
#include "record/types/TalentNodeConfig.h"
#include "record/types/TalentOnlineData.h"
#include "record/types/TowerFloorReward.h"
#include "record/types/TowerParam.h"
#include "record/types/WantedData.h"
#include "record/types/WorldMatchInfo.h"

namespace Orvanta {

// Every record type with a JSON form.
template <class... Records>
struct RecordTypes {
    // The fold over the comma operator makes a temporary functor for each type and calls it, from
    // left to right: RecordTypes<A, B>::forEach<F>() becomes F<A>()(), F<B>()(). Function
    // therefore needs a default constructor and a call operator without arguments. What the call
    // returns is dropped, so a check has to report through gtest itself, and a failed EXPECT for
    // one record still lets the following ones run. An empty list compiles and does nothing.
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
