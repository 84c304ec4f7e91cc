#pragma once

#include <map>
#include <string>

// Tells the analytics services what the player does.
namespace Orvanta::umengadapter {

void setUserLevel(int level);
void logEventAttribs(const char* event, const std::map<std::string, std::string>& attributes);

}  // namespace Orvanta::umengadapter
