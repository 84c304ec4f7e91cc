#pragma once

#include <map>
#include <string>

namespace Orvanta {

// Settings of single words, kept in one text file of the writable directory.
extern std::map<std::string, std::string> g_config;

std::string getFullUserDataName();
// Adds what the file holds; keys already known keep their value.
void initConfigString();

// Empty or 0 when absent.
std::string getConfigString(const std::string& key);
int getConfigInt(const std::string& key);
// Rewrite the file when the value has changed.
void saveConfigString(const std::string& key, const std::string& value);
void saveConfigInt(const std::string& key, int value);

}  // namespace Orvanta
