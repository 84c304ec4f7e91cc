#include "server/pending/CacheWebserversData.h"

#include <filesystem>

#include "core/base/FindRecord.h"
#include "core/files/ResourceFiles.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "engine/io/FileUtils.h"
#include "record/json/bodies/RequestBody.h"
#include "record/json/parsers/Reply.h"
#include "server/ServerSession.h"
#include "server/pending/OpenOrders.h"
#include "server/pending/WaitingBattles.h"
#include "server/pending/WaitingChanges.h"
#include "server/pending/WaitingFormation.h"
#include "server/pending/WaitingGuesses.h"
#include "server/pending/WaitingProgress.h"
#include "server/pending/WaitingUploads.h"

namespace Orvanta {
namespace {

constexpr char kChangesFile[] = "cacheWebservers.rd";
// All that isn't a change.
constexpr char kRestFile[] = "waiting.rd";

std::string currentPlayer() {
    const ServerSession& servers = serverSession();
    return "rd_" + std::to_string(servers.getCurrentServerId()) + "_" + servers.getAccountName();
}

// Of any server.
bool isFileOf(const std::string& player, const std::string& fileName) {
    const std::string_view start = "rd_";
    const std::size_t server = fileName.find('_', start.size());
    return fileName.starts_with(start) && server != std::string::npos &&
           fileName.substr(server) == asFileName("_" + player);
}

}  // namespace

std::string CacheWebserversData::fileOfPlayer(const char* ending) const {
    return FileUtils::instance().writablePath() +
           asFileName((m_player.empty() ? currentPlayer() : m_player) + ending);
}

void CacheWebserversData::load() {
    if (std::exchange(m_isSavePosted, false)) save();
    ++m_session;
    WaitingUploads::getInstance()->forgetPlayer();
    m_player = currentPlayer();
    OctetsStream changes = readFile(kChangesFile);
    m_savedRest = readFile(kRestFile).octets().bytes();
    const Reply rest(m_savedRest);
    WaitingChanges::getInstance()->load(changes, rest);
    WaitingProgress::getInstance()->load(rest);
    WaitingBattles::getInstance()->load(rest);
    WaitingFormation::getInstance()->load(rest);
    WaitingGuesses::getInstance()->load(rest);
    OpenOrders::getInstance()->load(rest);
}

void CacheWebserversData::save() const {
    OctetsStream changes;
    RequestBody rest;
    WaitingChanges::getInstance()->save(changes, rest);
    WaitingProgress::getInstance()->save(rest);
    WaitingBattles::getInstance()->save(rest);
    WaitingFormation::getInstance()->save(rest);
    WaitingGuesses::getInstance()->save(rest);
    OpenOrders::getInstance()->save(rest);
    writeFile(kChangesFile, changes);
    const std::string text = rest.text();
    if (std::exchange(m_savedRest, text) != text) writeFile(kRestFile, OctetsStream(Octets(text)));
}

void CacheWebserversData::saveInNextTurn() {
    if (std::exchange(m_isSavePosted, true)) return;
    Director::instance().scheduler().runOnMainThread([] {
        CacheWebserversData& waiting = *getInstance();
        if (std::exchange(waiting.m_isSavePosted, false)) waiting.save();
    });
}

void CacheWebserversData::beginAccount(const std::string& account) {
    namespace fs = std::filesystem;
    std::error_code error;
    std::vector<fs::path> files;
    for (const auto& file : fs::directory_iterator(FileUtils::instance().writablePath(), error))
        for (const char* ending : {kChangesFile, kRestFile})
            if (isFileOf(account + ending, file.path().filename())) files.push_back(file.path());
    for (const fs::path& file : files) fs::remove(file, error);
    load();
    clearOperList();
}

// On a full disk the next login finds it in the memory, and later it finds room.
void CacheWebserversData::writeFile(const char* ending, const OctetsStream& content) const {
    m_unsaved[fileOfPlayer(ending)] = content;
    std::erase_if(m_unsaved, [](const auto& file) { return file.second.writeToFile(file.first); });
}

OctetsStream CacheWebserversData::readFile(const char* ending) const {
    OctetsStream content;
    if (const OctetsStream* unsaved = findRecord(m_unsaved, fileOfPlayer(ending))) return *unsaved;
    content.readFromFile(fileOfPlayer(ending));
    return content;
}

void CacheWebserversData::insertOper(const std::string& kind, const std::string& body, bool save) {
    WaitingChanges::getInstance()->addUnsaved(kind, body);
    if (save) this->save();
}

void CacheWebserversData::setOper(const std::string& kind, const std::string& body, bool save) {
    WaitingChanges::getInstance()->replaceUnsaved(kind, body);
    if (save) this->save();
}

void CacheWebserversData::clearOperList() {
    WaitingChanges::getInstance()->clear();
    save();
}

}  // namespace Orvanta
