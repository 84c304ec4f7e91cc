#pragma once

#include <string>

namespace Orvanta {

// What a server's reply begins with, under the names that the game knows; a server may send others, which are
// failures like any.
struct ReturnCodes {
    static bool checkRetCodeIsOk(const std::string& code) { return code == RET_OK; }
    // What the player reads for a code; alerts know a repeated login by its code.
    static std::string getErrorCodeDesc(const std::string& code, const std::string& extra = "");

    static constexpr char RET_EMPTY_CODE[] = "";
    static constexpr char RET_SAVE_DATA_ERROR[] = "0001";
    static constexpr char RET_REDIS_NOT_PING[] = "0002";
    static constexpr char RET_ERROR_SERVER_ID[] = "0003";
    static constexpr char RET_FORBIDDEN_PLAY[] = "0004";
    static constexpr char RET_OK[] = "1000";
    static constexpr char RET_NOT_OK[] = "1001";
    static constexpr char RET_CODE_NOUSE_2[] = "1002";
    static constexpr char RET_CODE_NOUSE_3[] = "1003";
    static constexpr char RET_CODE_NOUSE_4[] = "1004";
    static constexpr char RET_PASSWORD_ERROR[] = "1005";
    static constexpr char RET_ACCOUNT_NOT_EXIST[] = "1006";
    static constexpr char RET_NOT_ENOUGH_GOLD_REPEAT_CODE[] = "1007";
    static constexpr char RET_LOGIN_OUT_OF_DATA[] = "1008";
    static constexpr char RET_RECORD_NOT_EXIST[] = "1009";
    static constexpr char RET_NAME_REPEAT[] = "1010";
    static constexpr char RET_EQUIP_NOT_EXIST[] = "1011";
    static constexpr char RET_NOT_HAVE_IAP_PRODUCTER[] = "1012";
    static constexpr char RET_VERIFY_FAILED[] = "1013";
    static constexpr char RET_ACCOUNT_TO_LONG[] = "1019";
    static constexpr char RET_ACCOUNT_TO_SHORT[] = "1020";
    static constexpr char RET_ACCOUNT_NOT_ALLOW[] = "1021";
    static constexpr char RET_ACCOUNT_REPEAT[] = "1022";
    static constexpr char RET_PASSWORD_NOT_ALLOW[] = "1023";
    static constexpr char RET_ACTIVITY_NOT_EXIST[] = "1024";
    static constexpr char RET_NOT_ENOUGH_GOLD[] = "1025";
    static constexpr char RET_NOT_ENOUGH_SILVER[] = "1026";
    static constexpr char RET_NOT_ENOUGH_TOWER_CNT[] = "1027";
    static constexpr char RET_ITEM_MAP_EMPTY[] = "1050";
    static constexpr char RET_NOT_ENOUGH_ITEM[] = "1051";
    static constexpr char RET_CHARACTER_NOT_EXIST[] = "1052";
    static constexpr char RET_REPEAT_LOGIN[] = "1053";
    static constexpr char RET_NOT_ENOUGH_EXP[] = "1054";
    static constexpr char RET_DATA_ERROR[] = "1099";
    static constexpr char RET_NOT_ENOUGH_TIMES[] = "1100";
    static constexpr char RET_NO_PLAYER_RECORD[] = "1101";
    static constexpr char RET_NO_MATCH_PLAYER[] = "1102";
    static constexpr char RET_NOT_ENOUGH_TEN_TIMES[] = "1103";
    static constexpr char RET_ROLE_EXIST[] = "1104";
    static constexpr char RET_NOT_ENOUGH_COST[] = "1105";
    static constexpr char RET_NOT_ENOUGH_MATERIAL[] = "1111";
    static constexpr char RET_NOT_MATERIAL_MAP[] = "1112";
    static constexpr char RET_NOT_ENOUGH_PET_EXP[] = "1228";
    static constexpr char RET_OPP_IS_FIGHTING[] = "1240";
    static constexpr char RET_ALREADY_THUMB_UP[] = "1280";
    static constexpr char RET_FORT_CLOSED[] = "1401";
    static constexpr char RET_ORE_STEAL_GUARDING[] = "1480";
    static constexpr char RET_ORE_STEAL_BE_CLAIMED[] = "1489";

    // No server sends these: the request could not be written, was meant for what has changed meanwhile, has
    // been carried out but its answer is lost, or found none.
    static constexpr char RET_NOT_SENT[] = "8888";
    static constexpr char RET_OVERTAKEN[] = "9996";
    static constexpr char RET_DONE_UNHEARD[] = "9997";
    static constexpr char RET_NO_RESPONSE[] = "9998";
    static constexpr char RET_NETFAILED[] = "9999";
};

}  // namespace Orvanta
