#include <algorithm>
#include <set>

#include "app/start/ModeFlags.h"
#include "app/title/VersionUpdater.h"
#include "battle/ui/overlay/OverlapHint.h"
#include "config/LocaleManager.h"
#include "core/audio/AudioManager.h"
#include "features/policy/PolicyMgr.h"
#include "features/social/chat/ChatMgr.h"
#include "record/GameRecord.h"
#include "record/GuessedIds.h"
#include "record/MaterialsInForge.h"
#include "record/PlayerScoped.h"
#include "record/StageRecordManager.h"
#include "record/Untold.h"
#include "record/json/JsonParser.h"
#include "record/json/parsers/ServerRecordSteps.h"
#include "record/storage/OnlineLocalStorage.h"
#include "record/types/RepairErrorInfo.h"
#include "record/types/ServerInfo.h"
#include "server/NetWorkTime.h"
#include "server/ServerSession.h"

namespace Orvanta {

namespace {

// The conversations of servers that name none.
constexpr char kWorldConversation[] = "5f0c3a9e7b1d24860e5a71c3";
constexpr char kBroadcastConversation[] = "5f0c3ab2c94e61d7083b2f95";

bool s_isLoggedIn = false;
std::int64_t s_recordTime = 0;

// An account has a record on each game server.
std::string currentPlayer() {
    const ServerSession* servers = &serverSession();
    return servers->getAccountName() + "_" + std::to_string(servers->getCurrentServerId());
}

// What the new record lacks would stay, and with it all that waits for replies from before.
void forgetFormerPlayer() {
    // The login has told these of the new player already.
    const bool hasTimeLimit = GameRecord::getInstance()->getIsOpenAntiAddiction();
    const int server = GameRecord::s_curServerId;
    GameRecord::clearAll();
    GameRecord::s_curServerId = server;
    GameRecord::getInstance()->setIsOpenAntiAddiction(hasTimeLimit);
    StageRecordManager::getInstance()->unlockFirstStages();
}

void beginSession() {
    if (!PlayerScoped::getOwner().empty()) forgetFormerPlayer();
    PlayerScoped::setOwner(currentPlayer());
}

void enterChat(const ReplyObject& record, const std::string& account) {
    constexpr std::size_t kShortestId = 3;
    const ServerInfo* server = serverSession().getCurrentServerInfo();
    const bool hasWorld = server && server->leancloud_world.size() >= kShortestId;
    ChatMgr* chat = ChatMgr::getInstance();
    chat->tryLogin(hasWorld ? server->leancloud_world : kWorldConversation, account,
                   record.get("broadcastSysId", kBroadcastConversation));
}

void applySoundSettings(const OnlineLocalStorage& settings) {
    const bool hasMusic = settings.GetInt("music_on", 1) != 0;
    const bool hasEffects = settings.GetInt("sound_on", 1) != 0;
    // The player before may have had other settings.
    AudioManager* audio = AudioManager::getInstance();
    if (audio->isBgEnable() != hasMusic) audio->Setting_enableMusic(hasMusic);
    if (audio->isEfEnable() != hasEffects) audio->Setting_enableEffect(hasEffects);
    if (!hasMusic || !hasEffects) {
        OverlapHint::showBubbleText(localized("id_sound_off_switch_on_setting"));
    }
}

void loadDeviceSettings() {
    OnlineLocalStorage* settings = OnlineLocalStorage::getInstance();
    settings->LoadStorage(PlayerScoped::getOwner());
    if (!GameRecord::s_curItemId.empty()) {
        settings->SetValueT("cur_prefight_item", GameRecord::s_curItemId, false);
    }
    applySoundSettings(*settings);
}

// The tutorial goes on where it introduces the hard chapters.
void resumeHardTutorial() {
    const GameRecord* record = GameRecord::getInstance();
    const bool isBetween = record->getIsCompletedByGuideId("guide_out_hard") &&
                           !record->getIsCompletedByGuideId("guide_out_hard2");
    if (isBetween && !isDebugMode) {
        StageRecordManager::getInstance()->setCurSectionDif(SectionDifficulty::Hard);
    }
}

std::set<int> idsIn(const ReplyObject& record, const char* key) {
    std::set<int> ids;
    const ReplyObject entities = record.object(key);
    if (!entities) return ids;
    for (const auto& member : entities.json().GetObject())
        ids.insert(JsonReader::toInt(member.name.GetString()));
    return ids;
}

template <class Places>
bool areIn(const std::set<int>& ids, const Places& places) {
    return std::all_of(places.begin(), places.end(),
                       [&](const auto& place) { return ids.count(place.second) > 0; });
}

}  // namespace

void JsonParser::coverRecord(const std::string& body) {
    Reply reply(body);
    if (!reply) return;
    if (!s_isLoggedIn) beginSession();
    JsonValue& record = reply.forManagers();
    coverRecordImp(record, reply.allocator());
    if (std::exchange(s_isLoggedIn, true)) return;

    VersionUpdater::getInstance()->load(record);
    enterChat(reply, serverSession().getAccountName());
    loadDeviceSettings();
    resumeHardTutorial();
}

void JsonParser::replaceRecord(const std::string& body) {
    MaterialsInForge::getInstance()->counts.clear();
    GuessedIds::deleteInstance();
    replaceMaps(serverRecordSteps(), Reply(body));
    coverRecord(body);
    noteTold(kWholeRecord);
    // The record tells the time anew: somebody may have set the device's clock.
    s_recordTime = NetWorkTime::getTime();
}

std::int64_t JsonParser::getRecordTime() {
    return s_recordTime;
}

void JsonParser::coverRecordImp(JsonValue& record, JsonAllocator& allocator) {
    applySteps(serverRecordSteps(), record, allocator);
}

void JsonParser::coverSectionRecord(const JsonValue& record) {
    const ReplyObject sections = ReplyObject(record).object("sections_rd");
    if (!sections) return;
    StageRecordManager* stages = StageRecordManager::getInstance();
    for (const auto& [name, section] : sections.json().GetObject()) {
        const JsonValue* chests = JsonReader::find(section, "box_status");
        if (!chests || !chests->IsArray()) continue;
        std::array<int, 6> status{};
        JsonReader::getArray(section, "box_status", status);
        stages->setSectionRewardStatus(JsonReader::toInt(name.GetString()), status);
    }

    const ReplyObject rewards = ReplyObject(record).object("sections_reward");
    std::map<int, std::array<int, 2>> merged;
    for (const auto& [section, isTaken] : rewards.get<std::map<int, bool>>("normal"))
        merged[section][0] = isTaken;
    for (const auto& [section, isTaken] : rewards.get<std::map<int, bool>>("hard"))
        merged[section][1] = isTaken;
    for (const auto& [section, status] : merged) stages->setSectionTotalRewardStatus(section, status);
}

void JsonParser::parsePolicyProps(const JsonValue& value) {
    const JsonValue* props = JsonReader::find(value, "policyProps");
    if (props && props->IsArray()) {
        ReplyObject(value).read("policyProps", PolicyMgr::getInstance()->m_policyProps, {});
    }
}

void JsonParser::loadServerInfoData(const JsonValue& value) {
    ReplyObject(value).read("chargeUserCount", GameRecord::getInstance()->m_ServerUserChargeCount, 0);
}

void JsonParser::resetLoginState() {
    s_isLoggedIn = false;
}

void JsonParser::checkRecordError(const std::string& body, std::vector<RepairErrorInfo>& errors) {
    const Reply record(body);
    const std::set<int> equips = idsIn(record, "equipMap");
    const std::set<int> pieces = idsIn(record, "policyEntMap");
    for (const auto& [id, character] : record.get<std::map<int, CharacterData>>("characterEntMap")) {
        if (!areIn(equips, character.m_saveEquipInstanceIdMap)) {
            errors.push_back({"equip", std::to_string(id)});
        }
        const auto& boards = character.m_savePolicyContentDataMaps;
        if (!std::all_of(boards.begin(), boards.end(),
                         [&](const auto& board) { return areIn(pieces, board); })) {
            errors.push_back({"policy", std::to_string(id)});
        }
    }
}

}  // namespace Orvanta
