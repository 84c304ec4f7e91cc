#pragma once

#include <functional>
#include <string>

#include "core/layout/ChildBinder.h"
#include "core/layout/showNumber.h"

namespace Orvanta {

class ModuleUI;

// What the guild's windows show in the same way.

Color4B getRoleTextColor(const std::string& role);
std::string getRoleName(const std::string& role);
// The badge of this number, or the picture of this name, or else the first badge.
std::string getGuildBadgeFile(const std::string& iconId);
// The head of the player's leader stands in for a picture that is missing.
std::string getMemberIconFile(const std::string& icon);
// Into an item box.
ChildBinding showMemberIcon(const std::string& name, const std::string& icon);
// "3/4", with the limit of the guild's level.
std::string getMemberCountText(int count, int guildLevel);

// A short notice with the text of this key; a failure that names no reason gets general words.
void showGuildNotice(const std::string& key);
// Answers the question's window.
ModuleUI* askToConfirm(const std::string& title, const std::string& questionKey,
                       std::function<void()> confirmed);

}  // namespace Orvanta
