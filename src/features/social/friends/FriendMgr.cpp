#include "features/social/friends/FriendMgr.h"

#include "app/platform/channels/PlayerNames.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/tables/getWholeParam.h"
#include "core/audio/SoundID.h"
#include "core/audio/audio_utils.h"
#include "core/base/FindRecord.h"
#include "core/text/onOneLine.h"
#include "features/social/chat/ChatMgr.h"
#include "features/social/chat/ChatUI.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "record/PlayerScoped.h"
#include "record/json/JsonParser.h"
#include "server/NetWorkTime.h"
#include "server/ServerSession.h"
#include "server/functions/WebServersFriends.h"
#include "server/transport/AskedUnseen.h"
#include "server/transport/DeedQueue.h"
#include "server/transport/ReturnCodes.h"
#include "server/transport/SingleRequest.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {
namespace {

constexpr const char* kNothing = "0";
constexpr const char* kGiven = "g";
constexpr const char* kCollected = "G";

const PlayerScoped kForget([] {
    if (FriendMgr* friends = FriendMgr::m_self) friends->clear();
});

const AsksWithRecord kAsks([] {
    if (FriendMgr* friends = FriendMgr::m_self; friends && friends->m_isListLoaded)
        friends->getFriendList(nullptr);
});

void updateRedDot() {
    NoticeManager::getInstance()->updateFriendNotice();
}

void tellByChat(const std::string& account, const ValueMap& values) {
    ChatMgr::getInstance()->sendControlMessageToPlayer(account, values);
}

std::string getOwnName() {
    return getNoname(GameRecord::getInstance()->getPlayerName());
}

ValueMap describeSelf() {
    GameRecord& record = *GameRecord::getInstance();
    const CharacterData* leader = record.getCurRoleData(StageType::Normal, 0);
    const CharacterEntInfo* info =
        leader ? ConfigDataManager::getInstance()->getCharacterEntInfoById(leader->m_infoId) : nullptr;
    return {{"name", getOwnName()},
            {"ac", serverSession().getAccountName()},
            {"level", GameRecord::getUserLevel()},
            {"icon", info ? info->visual.HeadIcon : ""},
            {"power", record.statistics_maxCharPower}};
}

// A failure whose reply says nothing is told all the same.
std::string messageOf(bool isOk, const std::string& failure) {
    if (isOk) return "";
    return failure.empty() ? ReturnCodes::getErrorCodeDesc(ReturnCodes::RET_NETFAILED) : localized(failure);
}

}  // namespace

FriendMgr::FriendMgr() = default;

FriendMgr::~FriendMgr() {
    ChatMgr::getInstance()->RemoveObserver(this);
}

void FriendMgr::clear() {
    m_friends.clear();
    m_suggestions.clear();
    m_privateChats.clear();
    m_isListLoaded = false;
}

FriendData* FriendMgr::getFriendData(Text account) {
    return findRecord(m_friends, account);
}

bool FriendMgr::refuse(void (IFriendObserver::*event)(Text, bool, Text), Text account,
                       const char* key) const {
    notify(event, account, false, localized(key));
    return false;
}

void FriendMgr::getFriendList(const std::function<void(bool)>& done) {
    const auto turn = SingleRequest::begin("friends");
    if (!turn) {
        if (done) done(false);
        return;
    }
    m_isListLoaded = false;
    WebServersFriends::getFriendList([=, this](bool isOk, const WebServersFriends::FriendMap& friends) {
        turn->noteAnswer();
        m_isListLoaded = isOk;
        if (isOk) {
            m_friends = friends;
            updateRedDot();
        }
        if (done) done(isOk);
        notify(&IFriendObserver::OBS_OnGetFriendList, isOk, m_friends);
    });
}

void FriendMgr::getSuggestList() {
    const auto turn = SingleRequest::begin("suggested friends");
    if (!turn) return;
    WebServersFriends::getSuggestFriendList(
        [this, turn](bool isOk, const WebServersFriends::FriendMap& suggestions) {
            turn->noteAnswer();
            if (isOk) m_suggestions = suggestions;
            notify(&IFriendObserver::OBS_OnGetSuggestList, isOk, m_suggestions);
        });
}

bool FriendMgr::addFriend(Text account) {
    constexpr auto kEvent = &IFriendObserver::OBS_OnAddFriend;
    if (getFriendData(account)) return refuse(kEvent, account, "friend exists");
    const auto turn = SingleRequest::begin("add friend " + account);
    if (!turn) return refuse(kEvent, account, "adding");
    WebServersFriends::addFriend(account, [this, turn](bool isOk, Text failure, const FriendData& added) {
        turn->noteAnswer();
        onAdded(isOk, failure, added);
    });
    return true;
}

void FriendMgr::onAdded(bool isOk, Text failure, const FriendData& added) {
    if (isOk) {
        m_friends[added.ac] = added;
        tellByChat(added.ac, {{"c", "a"}, {"data", describeSelf()}});
    }
    notify(&IFriendObserver::OBS_OnAddFriend, added.ac, isOk, messageOf(isOk, failure));
    if (isOk) m_suggestions.erase(added.ac);
}

bool FriendMgr::delFriend(Text account) {
    constexpr auto kEvent = &IFriendObserver::OBS_OnDelFriend;
    if (!getFriendData(account)) return refuse(kEvent, account, "friend not exists");
    const auto turn = SingleRequest::begin("delete friend " + account);
    if (!turn) return refuse(kEvent, account, "deleting");
    WebServersFriends::delFriend(account, [this, account, turn](bool isOk, Text failure) {
        turn->noteAnswer();
        if (isOk) {
            m_friends.erase(account);
            tellByChat(account, {{"c", "d"}});
            updateRedDot();
        }
        notify(kEvent, account, isOk, messageOf(isOk, failure));
    });
    return true;
}

bool FriendMgr::giftEnergy(Text account) {
    constexpr auto kEvent = &IFriendObserver::OBS_OnGiftEnergy;
    const FriendData* taker = getFriendData(account);
    if (!taker) return refuse(kEvent, account, "friend not exists");
    if (taker->gift != kNothing) return refuse(kEvent, account, "can't gift");
    if (DeedQueue::isBusy()) return refuse(kEvent, account, "gifting");
    WebServersFriends::giftFriendEnergy(account, [this, account](bool isOk, Text failure) {
        FriendData* taker = getFriendData(account);
        if (taker && isOk) {
            taker->gift = kGiven;
            tellByChat(account, {{"c", "g"}});
        }
        notify(kEvent, account, taker && isOk, messageOf(isOk, failure));
    });
    return true;
}

bool FriendMgr::getEnergy(Text account) {
    constexpr auto kEvent = &IFriendObserver::OBS_OnGetEnergy;
    const auto refuse = [&](const char* key) {
        notify(kEvent, account, false, 0, localized(key));
        return false;
    };
    const FriendData* giver = getFriendData(account);
    if (!giver) return refuse("friend not exists");
    if (giver->get != kGiven) return refuse("can't get");
    if (DeedQueue::isBusy()) return refuse("getting");
    WebServersFriends::getFriendEnergy(account, [this, account](bool isOk, int energy, Text failure) {
        FriendData* giver = getFriendData(account);
        const bool isCollected = giver && isOk;
        if (isCollected) giver->get = kCollected;
        notify(kEvent, account, isCollected, energy, messageOf(isOk, failure));
        if (isCollected) updateRedDot();
    });
    return true;
}

bool FriendMgr::giftAllEnergy() {
    if (DeedQueue::isBusy()) {
        notify(&IFriendObserver::OBS_OnGiftAllEnergy, false);
        return false;
    }
    WebServersFriends::giftFriendAllEnergy([this](bool isOk) {
        if (isOk)
            for (auto& [account, taker] : m_friends) taker.gift = kGiven;
        notify(&IFriendObserver::OBS_OnGiftAllEnergy, isOk);
    });
    return true;
}

bool FriendMgr::getAllEnergy() {
    if (DeedQueue::isBusy()) {
        notify(&IFriendObserver::OBS_OnGetAllEnergy, false, "ing", std::vector<std::string>(), 0);
        return false;
    }
    WebServersFriends::getFriendAllEnergy(std::bind_front(&FriendMgr::onAllCollected, this));
    return true;
}

void FriendMgr::onAllCollected(bool isOk, Text failure, const std::vector<std::string>& accounts,
                               int energy) {
    for (const std::string& account : accounts)
        if (FriendData* giver = getFriendData(account)) giver->get = kCollected;
    notify(&IFriendObserver::OBS_OnGetAllEnergy, isOk, messageOf(isOk, failure), accounts, energy);
    if (isOk) updateRedDot();
}

bool FriendMgr::hasGiveableEnergy() const {
    return std::ranges::any_of(m_friends, [](const auto& entry) { return entry.second.gift != kGiven; });
}

bool FriendMgr::hasGetableEnergy() const {
    return std::ranges::any_of(m_friends, [](const auto& entry) { return entry.second.get == kGiven; });
}

int FriendMgr::getEnergyTimes() const {
    return static_cast<int>(
        std::ranges::count_if(m_friends, [](const auto& entry) { return entry.second.get == kCollected; }));
}

int FriendMgr::getSenderEnergyMaxTimes() {
    return getWholeParam("maxFriendEnergyGetTimes", 10);
}

PrivateChatData& FriendMgr::getPrivateChatData(Text account) {
    const FriendData* partner = getFriendData(account);
    const PrivateChatData fresh{account, partner ? getNoname(partner->name) : "",
                                partner ? partner->icon : ""};
    return m_privateChats.try_emplace(account, fresh).first->second;
}

void FriendMgr::sendChangeName() {
    const auto tell = [this](bool) {
        const ValueMap news{{"c", "name"}, {"ac", serverSession().getAccountName()}, {"name", getOwnName()}};
        for (const auto& [account, data] : m_friends) tellByChat(account, news);
    };
    const AskedUnseen nobodyWaits;
    m_isListLoaded ? tell(true) : getFriendList(tell);
}

void FriendMgr::OBS_OnPlayerMessage(Text account, Text text, ChatMessageType type, const ExtraInfo& sender) {
    if (type == ChatMessageType::Text)
        return takePrivateLine(account, ChatMessageData::create(ConversationChannel::Private, text, sender));
    if (type != ChatMessageType::Control) return;
    ValueMap values;
    JsonParser::parseCustomDict(text, values);
    values["ac"] = account;
    parseControlNotify(std::move(values));
}

void FriendMgr::takePrivateLine(Text account, const ChatMessageData& line) {
    PrivateChatData& chat = getPrivateChatData(account);
    if (!line.isSelf) {
        chat.senderName = line.senderName;
        chat.headIcon = line.headIcon;
    }
    if (chat.messages.empty()) audio_utils::playUISound(SoundID::SD_CHAT_PRIVATE_HINT);
    if (std::ssize(chat.messages) == PrivateChatData::kMostMessages) chat.messages.pop_front();
    chat.messages.push_back(line);
    ++chat.messageCount;
    ChatUI::getInstance()->pushMiniMessage(line);
    notify(&IFriendObserver::OBS_OnPrivateMessage, account);
}

void FriendMgr::parseControlNotify(ValueMap values) {
    constexpr std::size_t kShortestName = 2;
    const std::string command = values["c"].asString();
    const std::string account = values["ac"].asString();
    FriendData* sender = getFriendData(account);
    if (command == "a" && !sender && !account.empty()) {
        takeAddition(account, values["data"].asMap());
    } else if (command == "d" && sender) {
        m_friends.erase(account);
        notify(&IFriendObserver::OBS_OnDelFriend, account, true, "");
        updateRedDot();
    } else if (command == "name" && sender && values["name"].asString().size() >= kShortestName) {
        sender->name = onOneLine(values["name"].asString(), kLongestPlayerName);
        notify(&IFriendObserver::OBS_OnUpdateData, account);
    }
}

// Filed under the account that sent it, whatever its data claim.
void FriendMgr::takeAddition(Text account, const ValueMap& data) {
    for (const char* key : {"ac", "name", "icon", "level", "power"})
        if (!data.contains(key)) return;
    m_friends[account] = {.ac = account,
                          .name = onOneLine(data.at("name").asString(), kLongestPlayerName),
                          .icon = data.at("icon").asString(),
                          .req_time = static_cast<int>(NetWorkTime::getTime()),
                          .power = data.at("power").asInt(),
                          .level = data.at("level").asInt()};
    notify(&IFriendObserver::OBS_OnAddFriend, account, true, "");
    updateRedDot();
}

}  // namespace Orvanta
