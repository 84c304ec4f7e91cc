/*
 * Keeps the settings in the map g_config and mirrors them in a text file. initConfigString fills
 * the map from the file, and the save functions change the map and write all of it back. Load
 * before the first save, since writeFile replaces the whole file with what the map holds.
 */
#include "core/files/SettingsFile.h"

#include <sstream>

#include "core/text/TextHelpers.h"
#include "engine/io/FileUtils.h"

namespace Orvanta {

std::map<std::string, std::string> g_config;

namespace {

constexpr const char* kEnd = "End";

void writeFile() {
    std::string text;
    // Reading splits at white space, so keys and values must be single words that aren't empty,
    // and no key may be "End".
    for (const auto& [key, value] : g_config) text += key + ' ' + value + '\n';
    FileUtils::instance().writeFile(getFullUserDataName(), text + kEnd);
}

}  // namespace

std::string getFullUserDataName() {
    return FileUtils::instance().writablePath() + "userDefault";
}

void initConfigString() {
    std::istringstream words(FileUtils::instance().readFile(getFullUserDataName()));
    for (std::string key, value; words >> key && key != kEnd && words >> value;) g_config.emplace(key, value);
}

std::string getConfigString(const std::string& key) {
    const auto found = g_config.find(key);
    return found == g_config.end() ? "" : found->second;
}

int getConfigInt(const std::string& key) {
    // Text that doesn't start with a number gives 0, too.
    return std::atoi(getConfigString(key).c_str());
}

void saveConfigString(const std::string& key, const std::string& value) {
    const auto [entry, isNew] = g_config.emplace(key, value);
    if (!isNew && entry->second == value) return;
    entry->second = value;
    writeFile();
}

void saveConfigInt(const std::string& key, int value) {
    saveConfigString(key, std::to_string(value));
}

}  // namespace Orvanta
