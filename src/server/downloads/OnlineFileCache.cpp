/*
 * Keeps delivered texts in a map by path and looks there before turning to the packaged files.
 * loadFixedFiles and appendFileData fill the map, getFileData and isFileExist read it. One mutex
 * guards the map, and the readers release it before they touch the disk.
 */
#include "server/downloads/OnlineFileCache.h"

#include "engine/io/FileUtils.h"
#include "record/json/JsonReader.h"

namespace Orvanta {

namespace {

// Some explanations have a member of their own, which wins over the same path among the files.
constexpr std::pair<const char*, const char*> kExplanations[] = {
    {"timeGachaExplainTxt", "data/activity/timeGachaExplain.txt"},
    {"gachaExplainTxt", "data/gacha/gachaExplain.txt"},
    {"summonExplainTxt", "data/soul/summonExplain.txt"},
    {"luckyGachaExplainTxt", "data/activity/luckyGachaExplain.txt"},
    {"activityGachaInfoExplainTxt", "data/activity/activityGachaInfoExplain.txt"},
};

}  // namespace

// An empty delivered text counts as none here and leads to the packaged file, although isFileExist
// reports it as present.
std::string OnlineFileCache::getFileData(const std::string& path, bool fromDisk) const {
    {
        const std::lock_guard guard(m_lock);
        const auto found = m_texts.find(path);
        if (found != m_texts.end() && !found->second.empty()) return found->second;
    }
    return fromDisk ? FileUtils::instance().readFile(path) : "";
}

void OnlineFileCache::appendFileData(const std::string& path, const std::string& text) {
    const std::lock_guard guard(m_lock);
    m_texts[path] = text;
}

// A member that isn't a string is stored as an empty text, so getFileData falls back to the
// packaged file.
void OnlineFileCache::loadFixedFiles(const JsonValue& config) {
    const std::lock_guard guard(m_lock);
    const JsonValue* files = JsonReader::find(config, "fixedFiles");
    if (files && files->IsObject())
        for (const auto& file : files->GetObject())
            m_texts[file.name.GetString()] = file.value.IsString() ? file.value.GetString() : "";
    // Has to run after the loop above, so that these texts overwrite the same paths.
    for (const auto& [key, path] : kExplanations) {
        const JsonValue* text = JsonReader::find(config, key);
        if (text && text->IsString()) m_texts[path] = text->GetString();
    }
}

bool OnlineFileCache::isFileExist(const std::string& path) const {
    {
        const std::lock_guard guard(m_lock);
        if (m_texts.contains(path)) return true;
    }
    return FileUtils::instance().fileExists(path);
}

}  // namespace Orvanta
