#include "server/pending/CacheWebserversData.h"

#include <ranges>

#include "core/files/OctetsStream.h"
#include "core/files/ResourceFiles.h"
#include "engine/io/FileUtils.h"
#include "server/WebServers.h"

namespace Orvanta {
namespace {

std::string cacheFile() {
    const WebServers& servers = *WebServers::getInstance();
    return FileUtils::instance().writablePath() +
           asFileName("rd_" + std::to_string(servers.getCurrentServerId()) + "_" + servers.getAccountName() +
                      "cacheWebservers.rd");
}

bool countsOnlyLatest(const std::string& kind) {
    return kind == OPTYPE_GUIDE_MAP || kind == OPTYPE_ANTI_ADDICTION;
}

}  // namespace

void CacheWebserversData::insertOper(const std::string& kind, const std::string& body, bool save) {
    m_operList.push_back({kind, body, ++m_lastNumber});
    if (save) this->save();
}

void CacheWebserversData::setOper(const std::string& kind, const std::string& body, bool save) {
    const auto waiting = std::ranges::find(m_operList, kind, &OperInfo::type);
    if (waiting == m_operList.end()) return insertOper(kind, body, save);
    waiting->param = body;
    if (save) this->save();
}

void CacheWebserversData::clearOperList() {
    m_operList.clear();
    save();
}

std::vector<OperInfo> CacheWebserversData::takeOpers() {
    std::vector<OperInfo> taken = m_operList;
    std::erase_if(m_operList, [](const OperInfo& operation) { return operation.type != OPTYPE_PET_GEM_SET; });
    save();
    return taken;
}

void CacheWebserversData::putBackOpers(const std::vector<OperInfo>& taken) {
    removeOpers(taken);
    for (const OperInfo& operation : taken | std::views::reverse) {
        const bool hasNewer = std::ranges::count(m_operList, operation.type, &OperInfo::type) > 0;
        if (!hasNewer || !countsOnlyLatest(operation.type)) m_operList.insert(m_operList.begin(), operation);
    }
    save();
}

void CacheWebserversData::removeOpers(const std::vector<OperInfo>& delivered) {
    std::erase_if(m_operList,
                  [&](const OperInfo& waiting) { return std::ranges::count(delivered, waiting) > 0; });
    save();
}

void CacheWebserversData::load() {
    m_operList.clear();
    m_file = cacheFile();
    OctetsStream stream;
    if (!stream.readFromFile(m_file)) return;
    try {
        int count = 0;
        for (stream >> count; count > 0; --count) {
            OperInfo operation;
            stream >> operation.type >> operation.param;
            insertOper(operation.type, operation.param, false);
        }
    } catch (const StreamEnd&) {
        log("the file of waiting changes is cut off");
    }
}

void CacheWebserversData::save() const {
    OctetsStream stream;
    stream << static_cast<int>(m_operList.size());
    for (const OperInfo& operation : m_operList) stream << operation.type << operation.param;
    stream.writeToFile(m_file.empty() ? cacheFile() : m_file);
}

}  // namespace Orvanta
