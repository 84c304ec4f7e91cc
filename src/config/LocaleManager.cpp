/*
 * Turns keys into the player's words. A lookup tries the loaded map first, then the game's own
 * texts, and at last gives back the key. The map is filled by the JSON table in load() and by
 * single texts from the server, which may arrive before or after it. The drama texts live in a
 * separate map that each loadDramaString call starts afresh.
 */
#include "config/LocaleManager.h"

#include <rapidjson/document.h>

#include <sstream>

#include "config/ConfigDataManager.h"
#include "config/OwnTexts.h"
#include "core/files/ResourceFiles.h"
#include "engine/io/FileUtils.h"

namespace Orvanta {
namespace {

// Its pictures stand in for those of the same name.
constexpr char kChineseFolder[] = "localeRes/cn";

// Null when the member is missing or no text.
const char* textOf(const rapidjson::Value& object, const char* name) {
    const auto member = object.FindMember(name);
    return member != object.MemberEnd() && member->value.IsString() ? member->value.GetString() : nullptr;
}

}  // namespace

void LocaleManager::load() {
    // Removed first, so that repeated calls don't stack the folder and a change to English drops
    // it. This comes before the early return, so it happens on every call.
    FileUtils::instance().removeSearchPath(kChineseFolder);
    if (isChinese()) FileUtils::instance().addSearchPath(kChineseFolder);
    if (m_loaded == m_language) return;
    rapidjson::Document document;
    ConfigDataManager::getJsonFromFile("data/LocalTextInfo/LocalTextInfo.json", document);
    if (!document.IsArray()) return;
    // Set only once the file has proved to be an array, so after a failed read the next call tries
    // again.
    m_loaded = m_language;
    for (const rapidjson::Value& entry : document.GetArray()) {
        if (!entry.IsObject()) continue;
        const char* key = textOf(entry, "ID");
        const char* translation = textOf(entry, isChinese() ? "ch" : "en");
        if (!key || !translation) continue;
        std::string text = translation;
        processLineBreakChar(text);
        // emplace keeps a text that is already there: one set by setNwStringMap before loading
        // wins over the file, and the first of two entries with the same ID wins.
        m_stringMap.emplace(key, std::move(text));
    }
}

const char* LocaleManager::getLocalizedString(const char* key) const {
    const auto found = m_stringMap.find(key);
    if (found != m_stringMap.end()) return found->second.c_str();
    const OwnText* own = findOwnText(key);
    if (!own) return key;
    return isChinese() ? own->chinese : own->english;
}

void LocaleManager::setNwStringMap(std::string key, std::string text) {
    processLineBreakChar(text);
    m_stringMap.insert_or_assign(std::move(key), std::move(text));
}

void LocaleManager::processLineBreakChar(std::string& text) {
    // The search resumes behind the new line feed: with the two characters found at 1, the line
    // feed stands at 1 and the search goes on at 2.
    for (std::size_t at = 0; (at = text.find("\\n", at)) != std::string::npos; ++at)
        text.replace(at, 2, "\n");
}

void LocaleManager::loadDramaString(const char* path) {
    m_dramaStringMap.clear();
    if (!path) return;
    std::istringstream lines(getFileData(path));
    for (std::string line; std::getline(lines, line);) {
        const std::size_t equals = line.find('=');
        // The first line without "=" ends the reading, even an empty one. Only the first "="
        // divides: "a=b=c" gives the key "a" and the text "b=c".
        if (equals == std::string::npos || line.starts_with("End")) return;
        m_dramaStringMap.emplace(line.substr(0, equals), line.substr(equals + 1));
    }
}

std::string LocaleManager::getLocaleResPathFile(const char* name) const {
    return std::string(isChinese() ? "localeRes/cn/" : "localeRes/en/") + name;
}

// Returns a copy, which stays good when the server later replaces the text.
std::string localized(const std::string& key) {
    return LocaleManager::getInstance()->getLocalizedString(key.c_str());
}

}  // namespace Orvanta
