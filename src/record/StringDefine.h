#pragma once

#include <string>
#include <vector>

// The texts that several parts of the game must spell alike. Outside the game's namespace, so that every
// use names it: StringDefine::CH_LEVEL.
namespace StringDefine {

// Attributes of stage, map and logic files.
inline constexpr char ENV_OBJ[] = "envObj";
inline constexpr char LAYER[] = "layer";
inline constexpr char INFO[] = "info";
inline constexpr char POSX[] = "posX";
inline constexpr char POSY[] = "posY";
inline constexpr char WIDTH[] = "width";
inline constexpr char HEIGHT[] = "height";
inline constexpr char SCALEX[] = "scaleX";
inline constexpr char SCALEY[] = "scaleY";
inline constexpr char SKEWX[] = "skewX";
inline constexpr char SKEWY[] = "skewY";
inline constexpr char ANCHORX[] = "anchorX";
inline constexpr char ANCHORY[] = "anchorY";
inline constexpr char ROTATE[] = "rotate";
inline constexpr char LAYER_TAG[] = "layerTag";
inline constexpr char LOCAL_ZORDER[] = "zOrder";
inline constexpr char FILE_NAME[] = "fileName";
inline constexpr char LOGIC_NAME[] = "logicName";
inline constexpr char TYPE[] = "type";
inline constexpr char SPEED_RATIO[] = "speedRatio";
inline constexpr char CHILDE_NAME[] = "childName";
inline constexpr char NAME[] = "name";
inline constexpr char ROAD[] = "road";
inline constexpr char ENTITY[] = "entity";
inline constexpr char TRIGGER[] = "trigger";
inline constexpr char ALPHA[] = "alpha";
inline constexpr char INTERVAL[] = "interval";
inline constexpr char INTERVAL_VAR[] = "intervalVar";
inline constexpr char IS_CAN_BE_TOUCH[] = "isCanbeTouch";
inline constexpr char IS_CAN_BE_CRASHED[] = "isCanbeCrashed";
inline constexpr char IS_CAN_BE_HIT[] = "isCanbeHit";
inline constexpr char NPC_NAME[] = "npcName";
inline constexpr char NPC_TYPE_ID[] = "npcTypeId";

// Members of the player's record.
inline constexpr char RC_NAME[] = "recordName";
inline constexpr char RC_CHANGED_NAME[] = "changedRecordName";
inline constexpr char RC_ENERGY[] = "energy";
inline constexpr char RC_ENERGY_FROM_CHARGE[] = "energyFromCharge";
inline constexpr char RC_GOLD[] = "gold";
inline constexpr char RC_COPPER[] = "copper";
inline constexpr char RC_CUR_UNLOCK_SKILL_IDX[] = "curUnlockSkillIdx";
inline constexpr char RC_CUR_ROLEID_MAP[] = "curRoleIdMap";
inline constexpr char RC_CUR_AIDID[] = "curAidId";
inline constexpr char RC_CHARACTERENT_SN[] = "characterEntSn";
inline constexpr char RC_AIDENT_SN[] = "aidEntSn";
inline constexpr char RC_POLICYENT_SN[] = "policyEntSn";
inline constexpr char RC_FORGEENT_SN[] = "forgeEntSn";
inline constexpr char RC_EQUIP_SN[] = "equipSn";
inline constexpr char RC_POLICY_SN[] = "policySn";
inline constexpr char RC_CHARACTERENT_MAP[] = "characterEntMap";
inline constexpr char RC_AIDENT_MAP[] = "aidEntMap";
inline constexpr char RC_POLICYENT_MAP[] = "policyEntMap";
inline constexpr char RC_FORGEENT_MAP[] = "forgeEntMap";
inline constexpr char RC_EQUIP_MAP[] = "equipMap";
inline constexpr char RC_POLICY_MAP[] = "policyMap";
inline constexpr char RC_MATERIAL_MAP[] = "materialMap";
inline constexpr char RC_ITEM_MAP[] = "itemMap";
inline constexpr char RC_FRAGMENT_MAP[] = "fragmentMap";
inline constexpr char RC_ACH_MAP[] = "achMap";
inline constexpr char RC_DAYMISSION_MAP[] = "dayMissionMap";
inline constexpr char RC_GUIDE_STATUS_MAP[] = "guideStatusMap";
inline constexpr char RC_OWN_PET_EXP[] = "ownPetExp";
inline constexpr char RC_OWN_EXTRA_ITEM_MAP[] = "ownExtraItemMap";
inline constexpr char RC_OWN_PET_GEM_MAP[] = "ownPetGemMap";
inline constexpr char RC_OWN_TREASURE_BOX_MAP[] = "ownTreasureBoxMap";
inline constexpr char RC_CUR_POLICY_ACTIVE_SET_VEC[] = "curPolicyActiveSetVec";
inline constexpr char RC_FUNC_UNLOCK_STATUS_MAP[] = "funcUnlockStatusMap";

// The tower in the player's record.
inline constexpr char RC_TOWER_PARAM[] = "rcTowerParam";
inline constexpr char RC_TOWER_FIGHT_CNT[] = "rcTowerFightCnt";
inline constexpr char RC_TOWER_SWEEP_START_TIME[] = "rcTowerSweepStartTime";
inline constexpr char RC_TOWER_SWEEP_END_TIME[] = "rcTowerSweepEndTime";
inline constexpr char RC_TOWER_MAX_PASSED_FLOOR_IDX[] = "rcTowerMaxPassedFloorIdx";
inline constexpr char RC_TOWER_SWEEP_START_FLOOR[] = "rcTowerSweepStartFloor";
inline constexpr char RC_TOWER_SWEEP_END_FLOOR[] = "rcTowerSweepEndFloor";

// Mails.
inline constexpr char UI_MAIL_DATA_MAP[] = "mailDataMap";
inline constexpr char UI_MAIL_TITLE[] = "title";
inline constexpr char UI_MAIL_TYPE[] = "mailType";
inline constexpr char UI_MAIL_DESC[] = "desc";
inline constexpr char UI_MAIL_SENDBY[] = "sendBy";
inline constexpr char UI_MAIL_STARTTIME[] = "startTime";
inline constexpr char UI_MAIL_ENDTIME[] = "endTime";
inline constexpr char UI_MAIL_REWARD[] = "reward";
inline constexpr char UI_MAIL_HASREAD[] = "hasRead";
inline constexpr char UI_MAIL_HASGETREWARD[] = "hasGetReward";
inline constexpr char UI_MAIL_HASDEL[] = "hasDelete";

// Characters.
inline constexpr char CH_CHARDATA[] = "charData";
inline constexpr char CH_INFOID[] = "infoId";
inline constexpr char CH_ID[] = "id";
inline constexpr char CH_TITLE[] = "title";
inline constexpr char CH_LEVEL[] = "level";
inline constexpr char CH_EXP[] = "exp";
inline constexpr char CH_EQUIPID_MAP[] = "equipMap";
inline constexpr char CH_STAR_LEVEL[] = "starLevel";
inline constexpr char CH_SKILL_MAP[] = "skillMap";
inline constexpr char CH_COLOR_MAP[] = "colorMap";
inline constexpr char CH_CUR_USE_POLICY_ID[] = "curUsePolicyId";
inline constexpr char CH_CUR_POLICY_MAP_IDX[] = "curPolicyIdxs";
inline constexpr char CH_POLICY_MAPS[] = "policyContentMaps";
inline constexpr char CH_POLICY_CONTENT_MAP[] = "policyContentMap";
inline constexpr char CH_CUR_POLICY_COLOR_NUMS[] = "policyColorNums";
inline constexpr char CH_ADVANCE_LV[] = "advanceLv";

// Aids.
inline constexpr char AE_INFOID[] = "infoId";
inline constexpr char AE_ID[] = "id";
inline constexpr char AE_RELATEDID[] = "relatedId";
inline constexpr char AE_SKILLID[] = "skillId";
inline constexpr char AE_SKILL_LEVEL[] = "skillLevel";

// Formation entities.
inline constexpr char PE_INFOID[] = "infoId";
inline constexpr char PE_ID[] = "id";
inline constexpr char PE_RELATEDID[] = "relatedId";
inline constexpr char PE_LEVEL[] = "level";

// Forge entities.
inline constexpr char FE_INFOID[] = "infoId";
inline constexpr char FE_ID[] = "id";
inline constexpr char FE_ISCHAR[] = "isChar";
inline constexpr char FE_RELATEDID[] = "relatedId";

// Equipment.
inline constexpr char EQ_INFOID[] = "infoId";
inline constexpr char EQ_ID[] = "id";
inline constexpr char EQ_TITLEA[] = "titleA";
inline constexpr char EQ_TITLEB[] = "titleB";
inline constexpr char EQ_LEVEL[] = "level";
inline constexpr char EQ_HP[] = "hp";
inline constexpr char EQ_HPTYPE[] = "hpType";
inline constexpr char EQ_ATK[] = "atk";
inline constexpr char EQ_ATKTYPE[] = "atkType";
inline constexpr char EQ_DEF[] = "def";
inline constexpr char EQ_DEFTYPE[] = "defType";
inline constexpr char EQ_RQLEVEL[] = "rqLevel";
inline constexpr char EQ_CH_ID[] = "chId";
inline constexpr char EQ_BINDING_CH_ID[] = "bindingChId";

// Formation charts.
inline constexpr char PD_INFOID[] = "infoId";
inline constexpr char PD_ID[] = "id";
inline constexpr char PD_LEVEL[] = "level";

// Stage progress: the manager, the record of one stage, one of its tasks.
inline constexpr char SRM_CUR_SECTION_IDX[] = "curSectionIdx";
inline constexpr char SRM_MAX_SECTION_IDX[] = "maxSectionIdx";
inline constexpr char SRM_MAX_HARD_SECTION_IDX[] = "maxHardSectionIdx";
inline constexpr char SRM_MAX_STAGE_IDX[] = "maxStageIdx";
inline constexpr char SRM_RECORDINFO[] = "recordInfos";
inline constexpr char SRI_UNLOCK_DOOR[] = "unlockDoors";
inline constexpr char SRI_ARRIVED_MAPS[] = "arrivedMaps";
inline constexpr char SRI_ENTER_COUNT[] = "enterCount";
inline constexpr char SRI_PASS_LEVEL[] = "passLevel";
inline constexpr char SRI_GET_TREASURES[] = "getTreasures";
inline constexpr char SRI_EVENTID[] = "eventId";
inline constexpr char SRI_TASKS[] = "tasks";
inline constexpr char SRI_STAGE_NAME[] = "stageName";
inline constexpr char SRI_STAGE_TYPE[] = "stageType";
inline constexpr char SRT_MISSION_TYPE[] = "type";
inline constexpr char SRT_IS_COMPLETE[] = "isComplete";
inline constexpr char SRT_IS_COMMON[] = "isCommon";
inline constexpr char SRT_HAS_MISSION[] = "hasMission";
inline constexpr char SRT_IS_AUTO_UPDATE[] = "isAutoUpdate";
inline constexpr char SRT_MISSION[] = "mission";

// Missions.
inline constexpr char MI_TYPE[] = "type";
inline constexpr char MI_PRETYPE[] = "preType";
inline constexpr char MI_STR_TARGET[] = "target_str";
inline constexpr char MI_COUNT_TARGET[] = "target_cnt";
inline constexpr char MI_IS_SHOW[] = "isShow";
inline constexpr char MI_PROCESS_COUNT[] = "processCount";
inline constexpr char MI_IS_COMPLETE[] = "isComplete";
inline constexpr char MI_WEIGHT[] = "weight";
inline constexpr char MI_TARGETCNTA[] = "tcntA";
inline constexpr char MI_TARGETCNTB[] = "tcntB";
inline constexpr char MI_PERCENT[] = "percent";
inline constexpr char MI_IS_CLAIMED[] = "isClaimed";
inline constexpr char MI_REWARD[] = "reward";
inline constexpr char ACH_MAP[] = "achMap";

// Activities and shops.
inline constexpr char ACTIVITY_MAP[] = "activityMap";
inline constexpr char ACTIVITY_ID[] = "id";
inline constexpr char ACTIVITY_START_TIME[] = "startTime";
inline constexpr char ACTIVITY_TIME_LENGTH[] = "timeLength";
inline constexpr char BRIEF_TITLE[] = "briefTitle";
inline constexpr char ACTIVITY_CHARGE_COUNT[] = "chargeCount";
inline constexpr char REWARDIDS[] = "rewardIds";
inline constexpr char RANDOMSHOPLIST[] = "soldList";
inline constexpr char SHOPSELLLIST[] = "shopSellList";
inline constexpr char ACTIVITY_MAINSCENE[] = "activity_mainScene";

// Red dots.
inline constexpr char NOTICE_FORGE_UI[] = "notice_forge";
inline constexpr char NOTICE_POLICY_UI[] = "notice_policy";
inline constexpr char NOTICE_CHAR_UI[] = "notice_char";
inline constexpr char NOTICE_ACH_UI[] = "notice_ach";
inline constexpr char NOTICE_DM_UI[] = "notice_dm";
inline constexpr char NOTICE_ACTIVITY_UI[] = "notice_ac";
inline constexpr char NOTICE_SIGNIN_UI[] = "notice_signIn";
inline constexpr char NOTICE_BAG_UI[] = "notice_bag_ui";
inline constexpr char NOTICE_NEW_REQUIP_ENTRY[] = "new_equip_entry";
inline constexpr char NOTICE_NEW_REQUIP_REFORCE_TAB[] = "new_equip_reforce_tab";
inline std::string NoticeNewEquipTab(int equipInstanceId) {
    return "ee_tab_" + std::to_string(equipInstanceId);
}

// Windows.
inline constexpr char MAIN_MAIN_UI[] = "MAIN_MainUI";
inline constexpr char MAIN_SIGNIN_UI[] = "MAIN_SignInUI";
inline constexpr char MAIN_MISSION_UI[] = "MAIN_MissionUI";
inline constexpr char MAIN_ACTIVITY_UI[] = "MAIN_ActivityUI";
inline constexpr char MAIN_ITEMSHOP_UI[] = "MAIN_ItemShopUI";
inline constexpr char MAIN_GACHA_UI[] = "MAIN_GachaUI";
inline constexpr char MAIN_POLICY_UI[] = "MAIN_PolicyUI";
inline constexpr char MAIN_FORGE_UI[] = "MAIN_ForgeUI";
inline constexpr char MAIN_BAG_UI[] = "MAIN_BagUI";
inline constexpr char MAIN_REINFORCE_UI[] = "MAIN_ReinforceUI";
inline constexpr char MAIN_EQUIP_UI[] = "MAIN_EquipUI";
inline constexpr char MAIN_SKILL_UI[] = "MAIN_SkillUI";
inline constexpr char COMMON_GOLDSHOP_UI[] = "COMMON_GoldShopUI";
inline constexpr char COMMON_COPPERSHOP_UI[] = "COMMON_CopperShopUI";
inline constexpr char COMMON_CHARRECRUIT_UI[] = "COMMON_CharRecruitUI";
inline constexpr char FIGHT_REBORN_UI[] = "COMMON_RebornUI";
inline constexpr char FIGHT_STAGECHOOSE_UI[] = "FIGHT_StageChooseUI";
inline constexpr char FIGHT_FIGHT_UI[] = "FIGHT_FightUI";
inline constexpr char FIGHT_PREFIGHT_UI[] = "FIGHT_PreFightUI";
inline constexpr char FIGHT_PAUSE_UI[] = "FIGHT_PauseUI";

// A tower run and its roles.
inline constexpr char TRP_ROLE_IDX[] = "trpRoleIdx";
inline constexpr char TRP_HP_PERCENT[] = "trpHpPercent";
inline constexpr char TRP_IS_CAN_CHOOSE_ROLE[] = "trpIsCanChooseRole";
inline constexpr char TP_FLOOR_IDX[] = "tpFloorIdx";
inline constexpr char TP_ROLE_IDX[] = "tpRoleIdx";
inline constexpr char TP_ROLE_PARAM[] = "tpRoleParam";

// Leaderboards.
inline constexpr char LEADER_STAGE_PROCESS[] = "stageProcess";
inline constexpr char LEADER_TOTAL_FIGHT[] = "totalFight";
inline constexpr char LEADER_STAGE_TOWER_FLOOR[] = "towerFloor";
inline constexpr char LEADER_STAGE_ACH_POINT[] = "achPoint";
inline constexpr char LEADER_GUILD_POWER[] = "totalGuildPower";
inline constexpr char LEADER_BOARD_ID[] = "leaderBoardId";
inline constexpr char LEADER_BOARD_SCORE[] = "score";

// Statistics, arena and answers.
inline constexpr char STATIS_MAP[] = "statisMap";
inline constexpr char PVP_CHAR_MAP[] = "pvpCharMap";
inline constexpr char PVP_OPP_LIST[] = "pvpOppList";
inline constexpr char PVP_COIN[] = "pvpCoin";
inline constexpr char RET_YES[] = "yes";
inline constexpr char RET_NO[] = "no";

// Notifications that ride on replies.
inline constexpr char NTIF_NEWMAIL[] = "notify_newMail";
inline constexpr char NTIF_ADD_FRIEND[] = "notify_add_friend";
inline constexpr char NTIF_DEL_FRIEND[] = "notify_del_friend";
inline constexpr char NTIF_GET_FRIEND_ENERGY[] = "notify_get_friend_energy";
inline constexpr char NTIF_GUILD_ASK_JOIN[] = "notify_guild_ask_join";
inline constexpr char NTIF_GUILD_JOIN[] = "notify_guild_join";
inline constexpr char NTIF_GUILD_KICK[] = "notify_guild_kick";
inline constexpr char NTIF_GUILD_CHANGE_MEMBER[] = "notify_guild_change_member";
inline constexpr char NTIF_GUILD_CHANGE_CHAR[] = "notify_guild_change_char";
inline constexpr char NTIF_GUILD_EDIT_NOTICE[] = "notify_guild_edit_notice";
inline constexpr char NTIF_GUILD_EDIT_BASE_INFO[] = "notify_guild_edit_base_info";
inline constexpr char NTIF_GUILD_EDIT_BUILD_INFO[] = "notify_guild_edit_build_info";

// What drives a fighter.
inline const std::string AI_TYPE_THIEF = "thief";
inline const std::string AI_TYPE_FOLLOWER = "follower";
inline const std::string AI_TYPE_CURER = "curer";
inline const std::string AI_TYPE_GUARD = "guard";
inline const std::string AI_TYPE_PROTEGE = "protege";
inline const std::string AI_TYPE_RENDER = "render";
inline const std::string AI_TYPE_AUTOFIGHT = "autoFight";
inline const std::string AI_TYPE_RAIDTEAMER = "raidTeamer";
inline const std::string AI_TYPE_PVPOPP = "pvpOpp";

// What a driven fighter does. Two of them share a word.
inline const std::string AI_ACT_TALK = "talk";
inline const std::string AI_ACT_TALKRANDOM = "talk";
inline const std::string AI_ACT_MOVE = "move";
inline const std::string AI_ACT_MOVERANDOM = "moveRandom";
inline const std::string AI_ACT_PLAYANIM = "playAnim";
inline const std::string AI_ACT_PLAYLOOPANIM = "playLoopAnim";
inline const std::string AI_ACT_FIGHT = "fight";
inline const std::string AI_ACT_MOVE_AND_TALK = "moveAndTalk";
inline const std::string AI_ACT_MOVERANDOM_AND_TALK = "moveRandomAndTalk";
inline const std::string AI_ACT_PLAYANIM_AND_TALK = "playAnimAndTalk";
inline const std::string AI_ACT_PLAYLOOPANIM_AND_TALK = "playLoopAnimAndTalk";
inline const std::string AI_ACT_FIGHT_AND_TALK = "fightAndTalk";

// The battle world's players.
inline const std::string WORLD_PLAYER_NAME = "player";
inline const std::string WORLD_FAKE_PLAYER_NAME = "fakePlayer";

// What look-ups answer that find nothing.
inline const std::string EMPTY_STR;
inline const std::vector<std::string> EMPTY_STR_VEC;

}  // namespace StringDefine
