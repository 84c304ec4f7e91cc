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

constexpr char kFile[] = "cacheWebservers.rd";
// Where earlier builds kept all that isn't a change.
constexpr char kFormerRestFile[] = "waiting.rd";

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

// Whoever reads the changes alone doesn't come as far. Empty in files of earlier builds.
std::string readBehindChanges(OctetsStream file) {
    std::string text;
    try {
        int count = 0;
        file >> count;
        for (int left = 2 * count; left >= 0; --left) file >> text;
        return text;
    } catch (const StreamEnd&) {
        return "";
    }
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
    OctetsStream file = readFile(kFile);
    std::string behindChanges = readBehindChanges(file);
    const bool isFormer = behindChanges.empty();
    if (isFormer) behindChanges = readFile(kFormerRestFile).octets().bytes();
    const Reply rest(behindChanges);
    WaitingChanges::getInstance()->load(file, rest);
    WaitingProgress::getInstance()->load(rest);
    WaitingBattles::getInstance()->load(rest);
    WaitingFormation::getInstance()->load(rest);
    WaitingGuesses::getInstance()->load(rest);
    OpenOrders::getInstance()->load(rest);
    if (!isFormer || behindChanges.empty()) return;
    save();
    if (m_unsaved.empty()) std::remove(fileOfPlayer(kFormerRestFile).c_str());
}

// All of it is written at once: the game may be killed between two files, of which one numbers pieces as the
// game did, and the other as the server does.
void CacheWebserversData::save() const {
    OctetsStream file;
    RequestBody rest;
    WaitingChanges::getInstance()->save(file, rest);
    WaitingProgress::getInstance()->save(rest);
    WaitingBattles::getInstance()->save(rest);
    WaitingFormation::getInstance()->save(rest);
    WaitingGuesses::getInstance()->save(rest);
    OpenOrders::getInstance()->save(rest);
    file << rest.text();
    writeFile(file);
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
        for (const char* ending : {kFile, kFormerRestFile})
            if (isFileOf(account + ending, file.path().filename())) files.push_back(file.path());
    for (const fs::path& file : files) fs::remove(file, error);
    load();
    clearOperList();
}

// On a full disk the next login finds it in the memory, and later it finds room.
void CacheWebserversData::writeFile(const OctetsStream& content) const {
    m_unsaved[fileOfPlayer(kFile)] = content;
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
