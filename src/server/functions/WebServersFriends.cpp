// Friends, and the energy that they give each other.
#include "server/functions/WebServersFriends.h"
#include "record/GameRecord.h"
#include "record/json/parsers/Reply.h"
#include "record/types/FriendData.h"
#include "server/functions/FeatureRequests.h"

namespace Orvanta {
namespace {

// Stands for a reply that names no new total.
constexpr int kNoEnergyTold = -155;

void takeEnergy(int total) {
    if (total == kNoEnergyTold) return;
    GameRecord::getInstance()->setEnergyNum(total);
}

void takeOneGift(const std::string& body, int& claimed, std::string&) {
    Reply(body).expect("curEnergy");
    int total = kNoEnergyTold;
    JsonParser::parseGetGiftEnergyResult(body, total, claimed);
    takeEnergy(total);
}

void takeAllGifts(const std::string& body, std::vector<std::string>& givers, int& claimed) {
    Reply(body).expect("curEnergy");
    int total = kNoEnergyTold;
    JsonParser::parseGetFriendAllEnergyResult(body, total, givers, claimed);
    takeEnergy(total);
}

// No record has what friends give each other. It is done once nobody, or not this one, is in the former
// state.
Silence shownByFriends(std::string FriendData::*state, const char* before, const std::string& account = "") {
    return shownBy("getFriends", "", [=](const std::string& body) {
        WebServersFriends::FriendMap friends;
        JsonParser::parseGetFriendsResult(body, friends);
        // Nobody gives to nobody: such an answer tells nothing.
        return !friends.empty() && std::ranges::none_of(friends, [&](const auto& entry) {
            return (account.empty() || entry.first == account) && entry.second.*state == before;
        });
    });
}

}  // namespace

void WebServersFriends::getFriendList(const Done<const FriendMap&>& done) {
    ServerRequest("getFriends", "", {Failure::silent, upToDate}, JsonParser::parseGetFriendsResult, done)
        .send();
}

void WebServersFriends::getSuggestFriendList(const Done<const FriendMap&>& done) {
    ServerRequest("getSuggestFriends", "", {Failure::silent, harmless}, JsonParser::parseGetFriendsResult,
                  done)
        .send();
}

void WebServersFriends::addFriend(const std::string& account, const StatusDone<const FriendData&>& done) {
    FriendData known;
    known.ac = known.name = account;
    sendForStatus("addFriend", JsonCreator::getAddFriendJson(account), finalValue,
                  JsonParser::parseAddFriendResult, done, {known});
}

void WebServersFriends::delFriend(const std::string& account, const StatusDone<>& done) {
    sendForStatus("delFriend", JsonCreator::getDelFriendJson(account), finalValue, ignoreBody, done);
}

void WebServersFriends::giftFriendEnergy(const std::string& account, const StatusDone<>& done) {
    sendForStatus("giftFriendEnergy", JsonCreator::getToAcJson(account),
                  shownByFriends(&FriendData::gift, "0", account), ignoreBody, done);
}

void WebServersFriends::giftFriendAllEnergy(const Done<>& done) {
    ServerRequest("giftAllFriendEnergy", "", {Failure::notice, shownByFriends(&FriendData::gift, "0")},
                  ignoreBody, done)
        .send();
}

void WebServersFriends::getFriendEnergy(const std::string& account,
                                        const Done<int, const std::string&>& done) {
    ServerRequest("getFriendEnergy", JsonCreator::getToAcJson(account),
                  {Failure::silent, shownByFriends(&FriendData::get, "g", account)}, takeOneGift, done)
        .tellFailureBy([done](const ServerReply& reply) { tell(done, false, 0, reply.getWords()); })
        .send();
}

void WebServersFriends::getFriendAllEnergy(const StatusDone<const Texts&, int>& done) {
    sendForStatus("getAllFriendEnergy", "", shownByFriends(&FriendData::get, "g"), takeAllGifts, done);
}

}  // namespace Orvanta
