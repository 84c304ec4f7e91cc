/*
 * Keeps settings in a map in memory and writes the whole map to a file when something has changed.
 * LoadStorage picks the file and comes first: until then Flush has no name to write to, and what
 * was set before is replaced. SetValue marks a change, and Flush clears the mark.
 */
#include "record/storage/OnlineLocalStorage.h"

#include <algorithm>

#include "core/audio/AudioManager.h"
#include "core/files/ResourceFiles.h"
#include "engine/io/FileUtils.h"
#include "record/PlayerScoped.h"

namespace Orvanta {

namespace {

Value valueOr(const ValueMap& values, const std::string& key, const Value& fallback) {
    const auto found = values.find(key);
    return found == values.end() ? fallback : found->second;
}

const PlayerScoped kForget([] { OnlineLocalStorage::deleteInstance(); });

// The constant exists for its initialiser, which installs the handler at start-up. A choice is
// stored as 1 or 0 and waits in memory for a later Flush.
[[maybe_unused]] const auto kKeepsSound =
    AudioManager::s_keepChoice = [](const std::string& name, bool isOn) {
        OnlineLocalStorage::getInstance()->SetValue(name, isOn ? 1 : 0, false);
    };

}  // namespace

void OnlineLocalStorage::SetValue(const std::string& key, const Value& value, bool flush) {
    // try_emplace leaves an existing value alone, so the old one can still be compared below.
    // Setting an equal value again causes no write.
    const auto [stored, isNew] = m_values.try_emplace(key, value);
    if (isNew || !(stored->second == value)) {
        stored->second = value;
        m_isDirty = true;
    }
    if (flush) Flush();
}

Value OnlineLocalStorage::GetValue(const std::string& key) const {
    return valueOr(m_values, key, {});
}

// The fallback stands in for an absent key; a stored value of another kind goes through asInt
// instead.
int OnlineLocalStorage::GetInt(const std::string& key, int fallback) const {
    return valueOr(m_values, key, fallback).asInt();
}

float OnlineLocalStorage::GetFloat(const std::string& key, float fallback) const {
    return valueOr(m_values, key, fallback).asFloat();
}

std::string OnlineLocalStorage::GetString(const std::string& key, const std::string& fallback) const {
    return valueOr(m_values, key, fallback).asString();
}

IntValueMap OnlineLocalStorage::GetIntKeyMap(const std::string& key) const {
    return GetValue(key).asIntMap();
}

ValueMap OnlineLocalStorage::GetValueMap(const std::string& key) const {
    return GetValue(key).asMap();
}

void OnlineLocalStorage::LoadStorage(const std::string& fileName) {
    m_fileName = asFileName(fileName);
    const FileUtils& files = FileUtils::instance();
    m_values = files.readValueMap(files.writablePath() + m_fileName);
    m_isDirty = false;
}

void OnlineLocalStorage::Flush() {
    if (!m_isDirty || m_fileName.empty()) return;
    FileUtils::instance().writeValueMap(m_fileName, m_values);
    m_isDirty = false;
}

}  // namespace Orvanta
