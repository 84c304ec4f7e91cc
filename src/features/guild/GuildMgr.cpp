/*
 * Keeps the game's picture of the player's guild in step with the server and the other members.
 * Actions such as kickMember or donate build a Request, and request() sends it, changes the local
 * data on success, tells the observers and then runs the follow-up, such as a control message to
 * the guild's chat. Messages from other members come in through onChatKitNotify and change the
 * same member map. An empty m_memberMap means no guild, and m_knownGuild decides whether a change
 * needs a notice. The ranking, the searches and the join requests run beside request() with their
 * own bookkeeping.
 */
#include "features/guild/GuildMgr.h"

#include "app/platform/analytics/umengadapter.h"
#include "app/platform/channels/PlayerNames.h"
#include "config/LocaleManager.h"
#include "config/tables/getWholeParam.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/windows/CommonAlerts.h"
#include "engine/base/Random.h"
#include "engine/director/Scheduler.h"
#include "features/activities/missions/StatisticsManager.h"
#include "features/guild/GuildControlMessage.h"
#include "features/guild/GuildDonation.h"
#include "features/guild/GuildLooks.h"
#include "features/social/chat/ChatMgr.h"
#include "player/items/RewardNotices.h"
#include "player/money/CurrencyReports.h"
#include "player/money/Payment.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "record/PlayerScoped.h"
#include "server/functions/WebServersCustom.h"
#include "server/functions/WebServersGrowth.h"
#include "server/functions/WebServersGuild.h"
#include "server/transport/SingleRequest.h"
#include "town/hub/callInTown.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

namespace {

using Command = GuildControlMessage::Command;

constexpr char kRankTimer[] = "searchGlobalRankImp";
constexpr char kInFlight[] = "ing";
constexpr char kOwnGuildRequest[] = "own guild";
constexpr char kNotInGuild[] = "id_not_join_guild";

const PlayerScoped kForget([] {
    if (GuildMgr* guild = GuildMgr::m_self) guild->forgetPlayer();
});

const AsksWithRecord kAsks([] {
    if (GuildMgr* guild = GuildMgr::m_self; guild && guild->m_isInfoLoaded) guild->refreshMyGuildInfo();
});

bool refuse(const std::function<void(bool, const std::string&)>& announce, const char* word) {
    announce(false, word);
    return false;
}

}  // namespace

// The steps of one server request. announce has to be set, since it runs on refusal, failure and
// success alike, while an empty apply or afterwards is skipped. The whole struct is copied into
// the answer's callback, so the steps must not capture references to locals of the caller.
struct GuildMgr::Request {
    // One of each name is under way at a time.
    std::string name;
    // Must hand its result to done on every path, or neither the observers nor the local data
    // learn of the answer.
    std::function<void(const Outcome& done)> send;
    // On success, before and after the announcement.
    std::function<void()> apply = nullptr;
    Outcome announce;
    std::function<void()> afterwards = nullptr;
    const char* busyWord = kInFlight;
    // A refusal may mean that the guild isn't what the game knows.
    bool isDeed = true;
};

// The rank timer holds a plain pointer to this object, and the chat knows it as an observer, so
// both have to let go of it.
GuildMgr::~GuildMgr() {
    stopRankQuery();
    ChatMgr::getInstance()->RemoveObserver(this);
}

// Assigning a fresh OwnGuild to the base part resets all its fields at once, so a field added
// there needs no line here. Without the reset of m_knownGuild, the next player's guild could be
// announced as newly joined.
void GuildMgr::forgetPlayer() {
    forgetOtherGuilds();
    static_cast<OwnGuild&>(*this) = OwnGuild();
    m_knownGuild.reset();
}

const GuildRoleNodeConfig* GuildMgr::getRoleConfig() {
    const GuildMemberData* self = getMemberData(getOwnId());
    return self ? &getRoleConfig(self->role) : nullptr;
}

bool GuildMgr::isPermitted(Text permission) {
    const GuildRoleNodeConfig* role = getRoleConfig();
    return role && role->permissions.contains(permission);
}

// A getter that writes: an unknown building is entered at level 0 without buffs, and a known one
// gets its buffs worked out anew from its level at each call. The reference points into
// m_buildingMap and is valid while that entry stays.
const GuildBuildingData& GuildMgr::getBuildingData(Text name) {
    GuildBuildingData* building = findRecord(m_buildingMap, name);
    if (!building) return m_buildingMap[name] = {name, 0, 0, 0, 0, 0};
    const auto [atk, def, hp, skill] = calTotalBuffByLevel(name, building->level);
    return *building = {name, building->level, atk, def, hp, skill};
}

// Answers true when the request has gone out, and false, after announcing busyWord, when one of
// the same name is under way. On success apply comes before announce, so observers find the new
// data, and afterwards comes last.
bool GuildMgr::request(const Request& steps) {
    const auto turn = SingleRequest::begin(steps.name);
    if (!turn) return refuse(steps.announce, steps.busyWord);
    steps.send([this, steps, turn](bool isOk, Text error) {
        turn->noteAnswer();
        if (isOk && steps.apply) steps.apply();
        steps.announce(isOk, error);
        if (isOk && steps.afterwards) steps.afterwards();
        // Another officer may have been first, or the player isn't a member any more.
        if (!isOk && steps.isDeed && !m_memberMap.empty()) refreshMyGuildInfo();
    });
    return true;
}

GuildMgr::Outcome GuildMgr::telling(void (IGuildObserver::*event)(bool, Text)) {
    return [=, this](bool isOk, Text error) { notify(event, isOk, error); };
}

GuildMgr::Outcome GuildMgr::telling(void (IGuildObserver::*event)(bool, Text, Text), Text subject) {
    // The subject is captured by copy, because the caller's string may be gone when the answer
    // comes.
    return [=, this](bool isOk, Text error) { notify(event, isOk, subject, error); };
}

// Data that is loaded already counts as a refusal with "had got"; refreshMyGuildInfo is the way to
// load again. On success the second flag tells observers whether the player has a guild at all.
bool GuildMgr::getMyGuildInitInfo() {
    const Outcome announce = [this](bool isOk, Text error) {
        notify(&IGuildObserver::OBS_OnGetMyGuildInfo, isOk, isOk && !m_memberMap.empty(), error);
    };
    if (m_isInfoLoaded) return refuse(announce, "had got");
    return request({.name = kOwnGuildRequest,
                    .send = [](const Outcome& done) { WebServersGuild::getMyGuildInfo(done); },
                    .apply = [this] { takeInfo(); },
                    .announce = announce,
                    .isDeed = false});
}

void GuildMgr::takeInfo() {
    markLoaded();
    followBuildings();
    tellWhatOthersDecided();
}

// Other officers raise them, and who leaves loses what they add.
void GuildMgr::followBuildings() {
    // m_countedAdds holds the adds of the last refresh that succeeded. A failure leaves it behind,
    // so the next call asks again, and since adds is captured when sending, a change during the
    // request still shows as a difference.
    if (m_countedAdds == m_buildingAdds) return;
    WebServersGrowth::refreshProperties([this, adds = m_buildingAdds](bool isOk) {
        if (isOk) m_countedAdds = adds;
    });
}

bool GuildMgr::refreshMyGuildInfo() {
    // Returns before the flag is touched, since a load is on its way already. Otherwise clearing
    // the flag is what lets getMyGuildInitInfo through.
    if (SingleRequest::isUnderWay(kOwnGuildRequest)) return false;
    m_isInfoLoaded = false;
    return getMyGuildInitInfo();
}

void GuildMgr::forgetOtherGuilds() {
    stopRankQuery();
    m_directory = {};
}

// m_pendingRankCount is both the number of guilds still wanted and the busy mark, so it has to
// return to zero however the query ends. Asking for 50 sends for 20, 20 and 10 when each page
// comes back full.
bool GuildMgr::queryGlobalRank(int count) {
    const Outcome announce = telling(&IGuildObserver::OBS_OnQueryGlobalRank);
    if (m_pendingRankCount > 0) return refuse(announce, "busy");
    if (count <= 0) return refuse(announce, "no qury data");
    m_pendingRankCount = count;
    m_directory.clearRankList();
    queryGlobalRankImp();
    return true;
}

void GuildMgr::queryGlobalRankImp() {
    constexpr int kPageSize = 20;
    const auto take = [this, query = m_rankQuery](bool isOk, Text error,
                                                  const std::vector<GuildMiniData>& page) {
        // stopRankQuery raises m_rankQuery, so an answer to a stopped query doesn't match and
        // neither fills the list nor reaches the observers.
        if (query != m_rankQuery) return;
        if (isOk)
            takeRankPage(page);
        else
            m_pendingRankCount = 0;
        notify(&IGuildObserver::OBS_OnQueryGlobalRank, isOk, error);
    };
    WebServersGuild::queryGuildGlobalRank(static_cast<int>(getGlobalRankList().size()),
                                          std::min(m_pendingRankCount, kPageSize), take);
}

void GuildMgr::takeRankPage(const std::vector<GuildMiniData>& page) {
    m_directory.addRankPage(page);
    // An empty page ends the query, whatever was still wanted. With 50 wanted, a page of 20 leaves
    // 30.
    m_pendingRankCount = page.empty() ? 0 : std::max(0, m_pendingRankCount - static_cast<int>(page.size()));
    if (m_pendingRankCount == 0) return;
    // Spread, so that not all players ask at the same moment.
    const auto pause = static_cast<float>(1.5 + 2 * Random::unit());
    Node::scheduler().schedule([this](float) { queryGlobalRankImp(); }, this, 0, 0, pause, false, kRankTimer);
}

// Raising the number disowns an answer in flight, and unscheduling drops the next page if it is
// waiting, so a new query may start straight away.
void GuildMgr::stopRankQuery() {
    ++m_rankQuery;
    if (std::exchange(m_pendingRankCount, 0) > 0) Node::scheduler().unschedule(kRankTimer, this);
}

// A cached result is announced within the call and gives false, since nothing is sent. An empty
// result doesn't count as cached, so the same name is asked for again. Without a name, the first
// 16 of the ranking are queried instead.
bool GuildMgr::queryByName(Text name) {
    constexpr int kRankedInstead = 16;
    if (name.empty()) return queryGlobalRank(kRankedInstead);
    if (const std::vector<GuildMiniData> known = m_directory.getFound(name); !known.empty()) {
        notify(&IGuildObserver::OBS_OnQueryByName, true, std::string(), known);
        return false;
    }
    m_directory.beginSearch(name);
    WebServersGuild::queryGuildByName(
        name, [this, name](bool isOk, Text error, const std::vector<GuildMiniData>& found) {
            if (isOk)
                m_directory.setFound(name, found);
            else
                m_directory.dropSearch(name);
            notify(&IGuildObserver::OBS_OnQueryByName, isOk, error, found);
        });
    return true;
}

bool GuildMgr::createGuild(Text name, Text icon) {
    const auto apply = [this] {
        emptyGuild();
        // The player's own doing needs no notice: with no known guild, tellWhatOthersDecided takes
        // the new name silently at the next load.
        m_knownGuild.reset();
        pay(getWholeParam("guildCreateCost_a", 1), CoinType::Gold);
    };
    return request({.name = "create guild",
                    .send = [=](const Outcome& done) { WebServersGuild::createGuild(name, icon, done); },
                    .apply = apply,
                    .announce = telling(&IGuildObserver::OBS_OnCreateGuild),
                    .busyWord = "creating"});
}

bool GuildMgr::requestJoinGuild(Text guildName, Text message) {
    const auto turn = SingleRequest::begin("join guild " + guildName);
    if (!turn) return false;
    const Outcome announce = telling(&IGuildObserver::OBS_OnRequestJoinGuild, guildName);
    if (m_isInfoLoaded && !m_memberMap.empty()) return refuse(announce, "in guild");
    if (m_sentRequestCount >= kMostJoinRequests) return refuse(announce, "max request join count");
    // Counted before the answer, so quick requests to several guilds can't pass kMostJoinRequests
    // together. A failure gives the place back.
    ++m_sentRequestCount;
    WebServersGuild::requestJoinGuild(guildName, message, [=, this](bool isOk, Text error) {
        turn->noteAnswer();
        if (isOk)
            m_directory.markRequested(guildName);
        else
            m_sentRequestCount = clampedSum(m_sentRequestCount, -1);
        announce(isOk, error);
    });
    return true;
}

bool GuildMgr::acceptJoin(Text userId) {
    const auto send = [=, this](const Outcome& done) {
        WebServersGuild::acceptJoinGuild(userId,
                                         [=, this](bool isOk, Text error, const GuildMemberData& member) {
                                             // The member's record comes with this answer and
                                             // isn't passed on to apply, so the member is admitted
                                             // here, still before done announces the result.
                                             if (isOk) admitMember(userId, member);
                                             done(isOk, error);
                                         });
    };
    const auto tellOthers = [=, this] {
        if (const GuildMemberData* member = getMemberData(userId))
            sendControl({.command = Command::accepted, .account = userId, .member = *member});
    };
    return request({.name = "accept member " + userId,
                    .send = send,
                    .announce = telling(&IGuildObserver::OBS_OnAcceptJoin, userId),
                    .afterwards = tellOthers});
}

bool GuildMgr::rejectJoin(Text userId) {
    const auto apply = [=, this] {
        takeRequest(userId);
        m_requestJoinCount = clampedSum(m_requestJoinCount, -1);
    };
    return request({.name = "reject member " + userId,
                    .send = [=](const Outcome& done) { WebServersGuild::rejectJoinGuild(userId, done); },
                    .apply = apply,
                    .announce = telling(&IGuildObserver::OBS_OnRejectJoin, userId)});
}

bool GuildMgr::kickMember(Text userId) {
    const auto apply = [=, this] {
        m_memberMap.erase(userId);
        m_guildData.member_count = clampedSum(m_guildData.member_count, -1);
    };
    return request({.name = "kick member " + userId,
                    .send = [=](const Outcome& done) { WebServersGuild::kickGuildMember(userId, done); },
                    .apply = apply,
                    .announce = telling(&IGuildObserver::OBS_OnKickMember, userId),
                    .afterwards =
                        [=, this] {
                            sendControl({Command::left, userId});
                        }});
}

bool GuildMgr::changeRole(Text userId, Text role) {
    return request(
        {.name = "role of member " + userId,
         .send = [=](const Outcome& done) { WebServersGuild::changeGuildMemberRole(userId, role, done); },
         .apply = [=, this] { ensureMember(userId).role = role; },
         .announce = telling(&IGuildObserver::OBS_OnChangeRole, userId),
         .afterwards =
             [=, this] {
                 sendControl({Command::roleChanged, userId, role});
             }});
}

bool GuildMgr::giveMaster(Text userId) {
    const auto send = [=](const Outcome& done) {
        const auto take = [done](bool isOk, const Value& reply) {
            done(isOk, !isOk && reply.kind() == Value::Kind::text ? reply.asString() : "");
        };
        WebServersCustom::sendCustomMsg("transferGuild", ValueMap{{"newMaster", userId}}, take, false);
    };
    return request({.name = "transfer guild",
                    .send = send,
                    .apply = [=, this] { passMastership(userId); },
                    .announce = telling(&IGuildObserver::OBS_OnGiveMaster)});
}

bool GuildMgr::exitGuild() {
    const auto apply = [this] {
        // Goes first, because sendControl needs the chat id in m_guildData.
        sendControl({Command::left, getOwnId()});
        emptyGuild();
        m_knownGuild.reset();
        followBuildings();
    };
    return request({.name = "exit guild",
                    .send = [](const Outcome& done) { WebServersGuild::exitGuild(done); },
                    .apply = apply,
                    .announce = telling(&IGuildObserver::OBS_OnExitGuild)});
}

bool GuildMgr::changeBBS(Text text, bool isOutside) {
    constexpr std::size_t kMostBytes = 4096;
    const Outcome announce = [=, this](bool isOk, Text error) {
        notify(&IGuildObserver::OBS_OnChangeBBS, isOk, isOutside, error);
    };
    // Counts bytes, not characters: at three bytes each in UTF-8, 1365 characters still fit. The
    // inner and the outer notice share one request name, so they can't be changed at the same
    // time.
    if (text.size() > kMostBytes) return refuse(announce, kInFlight);
    return request(
        {.name = "guild's notice",
         .send = [=](const Outcome& done) { WebServersGuild::changeBuildBBS(text, isOutside, done); },
         .apply = [=, this] { (isOutside ? m_guildData.out_bbs : m_guildData.in_bbs) = text; },
         .announce = announce});
}

int GuildMgr::getUpgradePrice(Text name) {
    return getBuildingConfig(name, getBuildingData(name).level).cost;
}

// agreedPrice is the price the caller expects. If it was 500 at level 3 and the reload finds level
// 4 at 800, the request fails with kPriceHasChanged before the upgrade is sent. The observers hear
// of the reload first and of the upgrade's result after it.
bool GuildMgr::upgradeBuilding(Text name, int agreedPrice) {
    // Another officer may have raised it meanwhile, and the server takes the price of the next level.
    const auto send = [=, this](const Outcome& done) {
        WebServersGuild::getMyGuildInfo([=, this](bool isOk, Text error) {
            if (!isOk) return done(false, error);
            takeInfo();
            notify(&IGuildObserver::OBS_OnGetMyGuildInfo, true, !m_memberMap.empty(), std::string());
            if (m_memberMap.empty()) return done(false, kNotInGuild);
            if (getUpgradePrice(name) != agreedPrice) return done(false, kPriceHasChanged);
            WebServersGuild::upgradeGuildBuilding(name, done);
        });
    };
    const auto apply = [=, this] {
        // The level counts as raised already here, so the price paid stands one level below: after
        // a rise from 3 to 4, it is the cost listed at level 3. The 64-bit type keeps the
        // subtraction from overflowing before clampToInt.
        const std::int64_t paid =
            getBuildingConfig(name, clampedDifference(getBuildingData(name).level, 1)).cost;
        m_guildData.money = clampToInt(m_guildData.money - paid);
        m_countedAdds = m_buildingAdds;
    };
    return request({.name = "upgrade guild",
                    .send = send,
                    .apply = apply,
                    .announce = telling(&IGuildObserver::OBS_OnUpgradeBuilding, name)});
}

bool GuildMgr::donate(int type) {
    const auto announce = [=, this](bool isOk, Text error) {
        notify(&IGuildObserver::OBS_OnDonate,
               isOk ? IGuildObserver::kDonateDone : IGuildObserver::kDonateFailed, error,
               isOk ? getDonateGetGuildCoin(type) : 0);
    };
    // money and level are captured when donate is called, before the answer. If money went from
    // 1000 to 1100 at the same level, the local data is enough; if it stayed at 1000, or the level
    // changed, the guild is loaded again.
    return request({.name = "donate to guild",
                    .send = [=](const Outcome& done) { WebServersGuild::guildDonate(type, done); },
                    .apply = [=, this] { takeDonation(type); },
                    .announce = announce,
                    .afterwards =
                        [this, money = m_guildData.money, level = m_guildData.level] {
                            NoticeManager::getInstance()->updateGuildNotice();
                            // The answer may not tell what the guild has now, nor what a new level brings.
                            if (m_guildData.money == money || m_guildData.level != level)
                                refreshMyGuildInfo();
                        }});
}

// Books the donation on the local record and purse after the server has agreed. A type other than
// kGold is paid in copper, in line with ofType, which reads the copper parameters for it.
void GuildMgr::takeDonation(int type) {
    const GuildDonation donation = GuildDonation::ofType(type);
    GuildMemberData& self = ensureSelf();
    self.donateCount = clampedSum(self.donateCount, 1);
    self.give = clampedSum(self.give, donation.contribution);
    self.money = clampedSum(self.money, donation.coins);
    if (type == GuildDonation::kGold) {
        pay(donation.price, CoinType::Gold);
        umengadapter::buy("GuildDonate", 1, donation.price, "guildDonate", "gold", "guild");
    } else {
        pay(donation.price, CoinType::Copper);
        costCopper("Cost_GuildDonateCoin", donation.price);
    }
    StatisticsManager::getInstance()->addGuildCharityTimes(1);
}

int GuildMgr::getDonateGetGuildCoin(int type) {
    return GuildDonation::ofType(type).coins;
}

bool GuildMgr::getDonateLog() {
    return request({.name = "guild's donations",
                    .send = [](const Outcome& done) { WebServersGuild::getGuildDonateLog(done); },
                    .announce = telling(&IGuildObserver::OBS_OnGetDonateLog),
                    .isDeed = false});
}

bool GuildMgr::getHangupTasks() {
    return request({.name = "hang-up tasks",
                    .send = [](const Outcome& done) { WebServersGuild::getHangupTask(done); },
                    .announce = telling(&IGuildObserver::OBS_OnGetHangupTasks),
                    .isDeed = false});
}

bool GuildMgr::refreshHangupTask(int gold) {
    return request({.name = "refresh hang-up tasks",
                    .send = [=](const Outcome& done) { WebServersGuild::refreshHangupTask(gold, done); },
                    .apply = [=] { pay(gold, CoinType::Gold); },
                    .announce = telling(&IGuildObserver::OBS_OnRefreshHangupTasks)});
}

bool GuildMgr::takeHangupTask(int index, const std::vector<std::string>& characters) {
    return request(
        {.name = "take hang-up task",
         .send = [=](const Outcome& done) { WebServersGuild::takeHangupTask(index, characters, done); },
         .announce = telling(&IGuildObserver::OBS_OnTakeHangupTask)});
}

bool GuildMgr::claimHangupTask(int index) {
    const HangupTaskData* listed = findRecordAt(m_hangupTasks, index);
    // Copied before sending, since the list may have changed by the time of the answer. An index
    // outside the list gives a default task for the announcement, and the request still goes out.
    const auto announce = [this, task = listed ? *listed : HangupTaskData()](bool isOk, Text error) {
        if (isOk) awaitUnnamed(task.config.rewards);
        notify(&IGuildObserver::OBS_OnClaimHangupTask, isOk, task, error);
    };
    return request({.name = "claim hang-up task",
                    .send = [=](const Outcome& done) { WebServersGuild::claimHangupTask(index, done); },
                    .announce = announce,
                    .afterwards = [] { NoticeManager::getInstance()->updateGuildNotice(); }});
}

int GuildMgr::getHangupRefreshCostGold() {
    return getWholeParam("hangup_quest_cost", 1);
}

int GuildMgr::getHangupMaxTakeCount() {
    return getWholeParam("hangup_quest_num", 1);
}

int GuildMgr::getHangupMaxRefreshTime() {
    return getWholeParam("hangup_quest_time", 1);
}

bool GuildMgr::sendMessage(Text text) {
    if (!m_guildData.chat_id.empty())
        return ChatMgr::getInstance()->sendMessageToGroup(m_guildData.chat_id, text, ChatMessageType::Text);
    showGuildNotice("not join guild or init guild info failed");
    return false;
}

void GuildMgr::sendChangeName() {
    sendControl({Command::renamed, getOwnId(), getNoname(GameRecord::getInstance()->getPlayerName())});
}

void GuildMgr::sendControl(const GuildControlMessage& message) const {
    if (!m_guildData.chat_id.empty())
        ChatMgr::getInstance()->sendControlMessageToGroup(m_guildData.chat_id, message.write());
}

// Applies what another member's game reports, and reuses the observer events of the player's own
// requests for kicks and roles. Messages that read can't make whole are dropped without a word.
void GuildMgr::onChatKitNotify(const ValueMap& values) {
    const std::optional<GuildControlMessage> message = GuildControlMessage::read(values);
    if (!message) return;
    const std::string& account = message->account;
    switch (message->command) {
        case Command::accepted:
            return takeAcceptance(*message);
        case Command::joinRequested:
            return takeJoinNotice(*message);
        case Command::left:
            // The player's own removal comes from the chat service.
            if (account == getOwnId()) return;
            m_memberMap.erase(account);
            return notify(&IGuildObserver::OBS_OnKickMember, true, account, std::string());
        case Command::roleChanged:
            ensureMember(account).role = message->text;
            return notify(&IGuildObserver::OBS_OnChangeRole, true, account, std::string());
        case Command::renamed:
            ensureMember(account).name = message->text;
            return notify(&IGuildObserver::OBS_OnMemberUpdateData, account);
    }
}

void GuildMgr::takeAcceptance(const GuildControlMessage& message) {
    // emplace fails for a member already known, such as one this game admitted itself in
    // acceptJoin; stopping there keeps the request count from falling again.
    if (!m_memberMap.emplace(message.account, message.member).second) return;
    takeRequest(message.account);
    m_requestJoinCount = clampedSum(m_requestJoinCount, -1);
    notify(&IGuildObserver::OBS_OnAcceptJoin, true, message.account, std::string());
}

void GuildMgr::takeJoinNotice(const GuildControlMessage& message) {
    if (!takeRequest(message.account).name.empty()) return;
    m_requestJoinList.push_back(message.request);
    m_requestJoinCount = clampedSum(m_requestJoinCount, 1);
    notify(&IGuildObserver::OBS_OnGuildRequestJoinNotify, message.account);
}

void GuildMgr::takeChatId(Text chatId) {
    // A different chat id on loaded data may mean a different guild, so the guild is loaded again.
    // The new id is stored in either case.
    if (std::exchange(m_guildData.chat_id, chatId) != chatId && m_isInfoLoaded) refreshMyGuildInfo();
}

// No known guild, as after forgetPlayer or the player's own founding or exit, gives no notice.
// From none to Oak reports joining Oak, from Oak to none reports leaving Oak, and from Oak to Elm
// reports joining Elm. The name is exchanged first, so each change is told once.
void GuildMgr::tellWhatOthersDecided() {
    const std::string& name = m_guildData.name;
    const std::optional<std::string> before = std::exchange(m_knownGuild, name);
    if (!before || *before == name) return;
    const std::string text =
        name.empty() ? localized("id_guild_left_%s", *before) : localized("id_guild_joined_%s", name);
    callInTown([text] { showNotice(text); });
}

void GuildMgr::OBS_OnKicked(Text groupId, Text) {
    // A removal from another chat group is ignored. While the own chat id is still unknown, the
    // removal is taken as one from the own guild.
    if (!m_guildData.chat_id.empty() && m_guildData.chat_id != groupId) return;
    emptyGuild();
    followBuildings();
    tellWhatOthersDecided();
    notify(&IGuildObserver::OBS_OnKicked);
}

}  // namespace Orvanta
