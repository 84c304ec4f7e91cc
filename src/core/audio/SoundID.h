/*
 * Names the sounds of window events, so that callers pick an event and not a file. A name goes to
 * playUISound in audio_utils, and AudioManager turns it into a file path. Several events share one
 * name and so also share that file's limit of three plays at once. The text has to match the
 * sound's name exactly, odd spelling and capitals included.
 */
#pragma once

namespace Orvanta::SoundID {

// The sounds of the windows.
inline constexpr const char* SD_COMMON_OPEN = "windowShow";
inline constexpr const char* SD_COMMON_CLOSE = "windowHide";
inline constexpr const char* SD_COMMON_ALERT = "popUP";
inline constexpr const char* SD_COMMON_ARROW = "jiantou";
// SD_CHARGE_MORE has the same text, so a change of the sound here leaves that one as it was.
inline constexpr const char* SD_COMMON_COIN_TEN = "cointen";
inline constexpr const char* SD_COMMON_PAGE_SWITCH = "pagin";
inline constexpr const char* SD_COMMON_CHOICE = "Choice";
// Four events use "nomal"; the spelling is part of the name.
inline constexpr const char* SD_ACTIVITY_JOIN_QQ = "nomal";
inline constexpr const char* SD_AM_SWITCH = "nomal";
inline constexpr const char* SD_DM_CHEST = "unlockFunc_phase2";
inline constexpr const char* SD_BAG_OPEN_OPEN = "upBag";
inline constexpr const char* SD_BAG_SWITCH = "clickFlip";
inline constexpr const char* SD_PET_OPEN_STONE = "nomal";
inline constexpr const char* SD_PET_CLOSE_STONE = "nomal";
inline constexpr const char* SD_PET_SET_STONE = "Set";
// This and the next two share "switchPet": while three plays of it run, a fourth is silent
// whichever of them asks.
inline constexpr const char* SD_PET_SWITCH = "switchPet";
inline constexpr const char* SD_LJ_SWITCH_ROLE = "switchPet";
inline constexpr const char* SD_LJ_SWITCH_BOSS = "switchPet";
inline constexpr const char* SD_ENERGY_BUY_SUCCESS = "BuyPower";
inline constexpr const char* SD_FRIEND_GIVE_ENERGY = "Power";
inline constexpr const char* SD_FRIEND_GET_ENERGY = "Power";
inline constexpr const char* SD_POLICY_CHOICE_CENTER = "Choice";
inline constexpr const char* SD_POLICY_CHOICE_POLICY = "Choice";
inline constexpr const char* SD_EB_RECRUITOK = "recruitok";
inline constexpr const char* SD_EB_EQUIP_EQUIP = "switchequip";
inline constexpr const char* SD_SR_PRACTICE = "PracticeOk";
inline constexpr const char* SD_SR_PRACTICE_SUCCESS = "PracticeOk";
inline constexpr const char* SD_SR_UNLOCK_ROOM = "Unlockxiulian";
inline constexpr const char* SD_GANG_TAKE_TASK = "Accesstask";
inline constexpr const char* SD_GANG_BUILD_UP = "buildUp";
inline constexpr const char* SD_GANG_DONATE_COPPER = "garbage";
inline constexpr const char* SD_CHAT_PRIVATE_HINT = "Privatechat";
inline constexpr const char* SD_CHAT_PRIVATE_SEND = "privately";
inline constexpr const char* SD_CHAT_PRIVATE_SWITCH = "privately";
inline constexpr const char* SD_EFFECT_POWER_UP = "numberchange";
// The four rank sounds fill the bands in audio_utils.cpp, where 100, 50, 10 and 1 are the last
// ranks of their bands.
inline constexpr const char* SD_RANK_UP_100 = "Onehundred";
inline constexpr const char* SD_RANK_UP_50 = "Fifty";
inline constexpr const char* SD_RANK_UP_10 = "ten";
inline constexpr const char* SD_RANK_UP_1 = "oneone";
// playChargeSuccessSound picks among these three by rarity: this one below 40 or above 100,
// SD_CHARGE_MORE from 40 and SD_CHARGE_MUCH from 80.
inline constexpr const char* SD_CHARGE_LITTER = "smallcoin";
inline constexpr const char* SD_CHARGE_MORE = "cointen";
inline constexpr const char* SD_CHARGE_MUCH = "bigcoin";
// The same steps of rarity choose among these three in playEquipCreateSuccessSound.
inline constexpr const char* SD_EC_GARBAGE = "garbage";
inline constexpr const char* SD_EC_ORDINARY = "ordinary";
inline constexpr const char* SD_EC_ATRIFACT = "Artifact";
inline constexpr const char* SD_MAIL_GET_REWARDS = "talent_activeSuccess";
inline constexpr const char* SD_PREFIGHT_UNLOCK_SECTION = "unlock_nextchapter";
// playClickSound plays the same "click", but by its text and not through this constant.
inline constexpr const char* SD_LD_SEL_BTN = "click";
inline constexpr const char* SD_LD_CHD_BTN = "click";

}  // namespace Orvanta::SoundID
