// The player's mails. The game credits their attachments by itself.
#include "testing/server/OtherPlayers.h"
#include "testing/server/ServerFunctions.h"
#include "testing/server/StandInCodes.h"
#include "testing/server/rules/PlayerRules.h"

namespace Orvanta {
namespace {

Value& mailsOf(ServerCall& call) {
    return call.player()["mailDataMap"];
}

void tellMails(ServerCall& call) {
    call.reply["mailDataMap"] = mailsOf(call).asMap();
    call.reply["guildChatId"] = call.player()["guildChatId"].asString();
    // Fetching the mails settles the notice of new ones, so it is dropped once they are in the
    // reply.
    eraseMember(call.player()["waitingNotices"], "notify_newMail");
}

// False when it was claimed before.
bool claim(ServerCall& call, const std::string& id) {
    // Indexing creates a missing mail, so the id must be known already; claimOne checks this, and
    // claimAll takes its ids from the map.
    Value& mail = mailsOf(call)[id];
    // Marks the mail and reads the old mark in one step, so a second claim returns here before
    // anything is granted.
    if (std::exchange(mail["hasGetReward"], true).asBool()) return false;
    mail["hasRead"] = true;
    if (const std::string rewards = mail["reward"].asString(); !rewards.empty()) grant(call, rewards);
    return true;
}

void claimOne(ServerCall& call) {
    const std::string id = call.request["id"].asString();
    if (!mailsOf(call).asMap().contains(id)) throw Refusal{ReturnCodes::RET_DATA_ERROR};
    if (!claim(call, id)) throw Refusal{StandInCodes::kClaimedAlready};
}

// The result of claim is ignored, so mails claimed earlier are passed over without a refusal.
void claimAll(ServerCall& call) {
    for (const auto& [id, mail] : mailsOf(call).asMap()) claim(call, id);
}

// A deletion outweighs a read mark. Reading is noted only for mails that exist, as indexing would
// otherwise create one, and a mail is never set back to unread.
void takeStates(ServerCall& call) {
    for (auto [id, state] : call.request["mailDataMap"].asMap()) {
        if (state["hasDelete"].asBool())
            eraseMember(mailsOf(call), id);
        else if (mailsOf(call).asMap().contains(id) && state["hasRead"].asBool())
            mailsOf(call)[id]["hasRead"] = true;
    }
}

const ServerFunctions kFunctions{
    {"getMailData", tellMails},
    {"getOneMailReward", claimOne},
    {"getAllMailReward", claimAll},
    {"updateMailDataMap", takeStates},
};

}  // namespace

}  // namespace Orvanta
