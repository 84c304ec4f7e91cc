/*
 * Replaces or strips a leading publisher mark in names and accounts, and builds the text for the
 * player's VIP level.
 */
#include "app/platform/channels/PlayerNames.h"

#include "config/LocaleManager.h"
#include "record/GameRecord.h"

namespace Orvanta {
namespace {

const std::string kPublisherMark = "@tovix";

// Only a mark at the very start counts: with the replacement "Guest", "@tovix12" becomes
// "Guest12", while "a@tovix" stays as it is.
std::string replaceMark(const std::string& name, const std::string& replacement) {
    return name.starts_with(kPublisherMark) ? replacement + name.substr(kPublisherMark.size()) : name;
}

}  // namespace

std::string getNoname(const std::string& name) {
    return replaceMark(name, localized("id_noname"));
}

std::string getNoTovixId(const std::string& account) {
    return replaceMark(account, "");
}

std::string getPlayerChargeLevelStr() {
    return "vip" + std::to_string(GameRecord::getInstance()->getVipLev());
}

}  // namespace Orvanta
