#pragma once

#include <map>
#include <string>

namespace Orvanta {

enum class ActivityType : int;

// An event with what is known of the player, and the window that it comes from. Nothing before there is a
// character. A parameter of the event wins over a common one of its name.
void logEventWithCommonParams(const std::string& event, const std::map<std::string, std::string>& parameters,
                              const std::string& from = "");

// The player enters a page; `from` is the window that leads there.
void logEnterActivityPage(const std::string& from);
void logEnterBagPage(const std::string& from);
void logEnterBuyCopperPage(const std::string& from);
void logEnterBuyGoldPage(const std::string& from);
void logEnterDhammaPage(const std::string& from);
void logEnterDuelPage(const std::string& from);
void logEnterEntBookPage(const std::string& from);
void logEnterEquipPage(const std::string& from);
void logEnterEquipbookPage(const std::string& from);
void logEnterForgePage(const std::string& from);
void logEnterGachaPage(const std::string& from);
void logEnterGuildPage(const std::string& from);
void logEnterMissionPage(const std::string& from);
void logEnterPetPage(const std::string& from);
void logEnterPetGemPage(const std::string& petId, int gemSlot, const std::string& from);
void logEnterRandomShopPage(const std::string& shopType, const std::string& from);
void logEnterReinforcePage(const std::string& from);
void logEnterSpRaidPage(const std::string& from);
void logEnterStudyRoomPage(const std::string& from);
void logEnterTalentPage(const std::string& from);
void logEnterTeamRaidPage(const std::string& from);
void logEnterTowerPage(const std::string& from);

// Pages within a page.
void logEnterAchPage();
void logEnterDmPage();
void logEnterActivityTabPage(ActivityType type);
void logEnterGuildTabPage(int tab);
// Where an item can be had.
void logEnterDhammaReversePage(const std::string& itemId);
void logEnterEquipbookReversePage(const std::string& itemId);

// What the player does there.
void logResetTowerClick();
void logGuildDoHangupClick(const std::string& hangupId, const std::string& hangupChar);
void logGuildDoDonateClick(const std::string& donateType, int count);

}  // namespace Orvanta
