/*
 * Stores a save as text with a small header in a local file, and compares it with the copy that a
 * driver downloads. `load` parses both; when their uuids differ, or the local file is empty while
 * a remote copy exists, it reports a conflict and keeps both documents. Until `resolve` hands out
 * the data of one, `load` repeats that answer and `save` writes nothing. `save` takes its header
 * from what `load` left in m_local, so `load` has to come first for the uuid to carry on.
 */
#include "record/storage/CloudStorage.h"

#include <algorithm>
#include <ctime>

#include "core/text/TextHelpers.h"
#include "engine/base/Random.h"
#include "engine/io/FileUtils.h"
#include "record/json/JsonReader.h"
#include "record/json/bodies/RequestBody.h"

namespace Orvanta {

namespace {

constexpr std::size_t kLongestLengthText = 1023;
// No document, and no data of a remote copy, is as short as this.
constexpr std::size_t kTooShort = 4;

std::tm localTime() {
    const auto seconds = static_cast<std::time_t>(now());
    std::tm time{};
    localtime_r(&seconds, &time);
    return time;
}

std::string makeUuid(const std::string& deviceId) {
    const std::tm now = localTime();
    return createStringFromFormat("%x%x%x%x%x%x%x%s", now.tm_year, now.tm_mon, now.tm_mday, now.tm_hour,
                                  now.tm_min, now.tm_sec, Random::draw(), deviceId.c_str());
}

// tm counts years from 1900 and months from 0, so a tm_mon of 0 is printed as 1. Nothing is padded
// with zeros.
std::string timeText() {
    const std::tm now = localTime();
    return createStringFromFormat("%d-%d-%d %d:%d:%d", now.tm_year + 1900, now.tm_mon + 1, now.tm_mday,
                                  now.tm_hour, now.tm_min, now.tm_sec);
}

// A header that does not parse gives empty fields, but parseDocument still keeps the data behind
// it.
CloudStorage::HeaderInfo parseHeader(const std::string& text) {
    JsonDocument header;
    if (!parseJson(text, header)) return {};
    return {JsonReader::getString(header, "uuid", ""), JsonReader::getString(header, "time", ""),
            JsonReader::getString(header, "hostname", "")};
}

}  // namespace

CloudStorage::CloudStorage(const std::string& fileName)
    : m_fileName(fileName), m_driver(ICloudStorageDriver::NewDriver(fileName + ".ild")) {}

bool CloudStorage::hasLocalData() const {
    return FileUtils::instance().fileExists(localPath());
}

CloudStorage::LoadResult CloudStorage::load(std::string& out) {
    if (m_hasConflict) return LoadResult::conflict;
    m_cloud = parseDocument(m_driver->download());
    const bool hasCloud = m_cloud.data.size() > kTooShort;

    const std::string bytes = FileUtils::instance().readFile(localPath());
    m_local = parseDocument(bytes);
    if (bytes.empty() && !hasCloud) return LoadResult::nothing;
    // With equal uuids the local data wins, whatever the two times say.
    if (hasCloud && (bytes.empty() || m_cloud.header.uuid != m_local.header.uuid)) {
        m_hasConflict = true;
        return LoadResult::conflict;
    }
    out = m_local.data;
    return LoadResult::loaded;
}

void CloudStorage::resolve(bool useCloud, std::string& out) {
    if (!m_hasConflict) return;
    m_hasConflict = false;
    out = useCloud ? m_cloud.data : m_local.data;
}

void CloudStorage::save(const std::string& data, bool upload, const std::string& extraPath) {
    if (m_hasConflict) return;
    HeaderInfo& header = m_local.header;
    header.time = timeText();
    // The first save makes the uuid. Later ones keep it and renew the time alone, so that the
    // copies can still be recognised as one save.
    if (header.uuid.empty()) {
        header.uuid = makeUuid(m_driver->getDeviceId());
        header.hostname = m_driver->getHostname();
    }
    const std::string document = fmtDocument({header, data});
    FileUtils::instance().writeFile(m_fileName, document);
    if (!extraPath.empty()) FileUtils::instance().writeFile(extraPath, document);
    if (upload) m_driver->uploadAsync(document);
}

// The header's length, "#", the header, the data.
CloudStorage::Document CloudStorage::parseDocument(const std::string& bytes) {
    const std::size_t mark = bytes.find('#');
    // Without a "#", find gives npos, which is above the limit as well.
    if (bytes.size() < kTooShort || mark > kLongestLengthText) return {};
    const int length = JsonReader::toInt(bytes.substr(0, mark).c_str());
    const std::size_t start = mark + 1;
    // For a header of 60 bytes the text starts with "60#": mark is 2, start is 3 and the data
    // begins at 63. A length beyond the remaining bytes makes it no document.
    if (length < 0 || static_cast<std::size_t>(length) > bytes.size() - start) return {};
    return {parseHeader(bytes.substr(start, length)), bytes.substr(start + length)};
}

std::string CloudStorage::fmtDocument(const Document& document) {
    const HeaderInfo& info = document.header;
    const std::string header = requestBody("uuid", info.uuid, "time", info.time, "hostname", info.hostname);
    return std::to_string(header.size()) + "#" + header + document.data;
}

std::string CloudStorage::localPath() const {
    return FileUtils::instance().writablePath() + m_fileName;
}

}  // namespace Orvanta
