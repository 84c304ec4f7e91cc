// Signing up and logging in, as the account server does it.
#include <random>

#include "server/ServerSession.h"
#include "testing/server/ServerFunctions.h"

namespace Orvanta {
namespace {

// A server's id is its place in this list, counted from 1. New names belong at the end, or the
// servers that players have already joined would change their names.
constexpr const char* kServerNames[] = {"River town",  "Old bridge",   "Wolf country", "The mill",
                                        "Bandit camp", "The marsh",    "Watchtower",   "Mountain pass",
                                        "Frozen lake", "The fortress", "Salt road",    "Heron island"};
constexpr std::size_t kLongestAccount = 32;

std::string newPassword() {
    // The remainder lies between 0 and 899999, so the result has six digits, from 100000 to
    // 999999.
    return std::to_string(std::random_device()() % 900000 + 100000);
}

void signUp(ServerCall& call) {
    const std::string account = call.request["ac"].asString();
    if (account.empty()) throw Refusal{ReturnCodes::RET_ACCOUNT_TO_SHORT};
    // The length is counted in bytes, so letters outside ASCII use up more than one.
    if (account.size() > kLongestAccount) throw Refusal{ReturnCodes::RET_ACCOUNT_TO_LONG};
    // Without this check, signing up with a taken name would replace that account's password.
    if (call.accounts.contains(account)) throw Refusal{ReturnCodes::RET_ACCOUNT_REPEAT};
    call.accounts.setPassword(account, call.request["pw"].asString());
}

// Stores only the digest and sends the password itself in the reply, where the player learns it.
// The account's name goes into the digest, so it has to be settled before.
void tellNewPassword(ServerCall& call, const std::string& account) {
    const std::string password = newPassword();
    call.accounts.setPassword(account, getPasswordDigest(account, password));
    call.reply["ac"] = account;
    call.reply["pw"] = password;
}

void signUpWithOneKey(ServerCall& call) {
    std::string account;
    // Six random digits make the name, as in "player483920"; a taken one is drawn again.
    do account = "player" + newPassword();
    while (call.accounts.contains(account));
    tellNewPassword(call, account);
}

// The publisher has checked who it is. The account gets a new password each time, so that none is kept.
void logInByToken(ServerCall& call) {
    const std::string token = call.request["token"].asString();
    // Without a token everyone would end up in one and the same account.
    if (token.empty()) throw Refusal{ReturnCodes::RET_VERIFY_FAILED};
    // The token becomes part of the name, so the same token leads back to the same account.
    tellNewPassword(call, "@tovix" + token);
}

void logIn(ServerCall& call) {
    // Comes first, so that a wrong password is refused before the reply names any server.
    call.checkPassword();
    int id = 0;
    for (const char* name : kServerNames) {
        ++id;
        // Every server has the same address and differs only in its id and name; the state runs 1,
        // 2, 0 and round again.
        call.reply["servers"][std::to_string(id)] =
            ValueMap{{"id", id}, {"name", name}, {"state", id % 3}, {"location", call.address}};
    }
    const std::vector<int> servers = call.accounts.serversOf(call.request["ac"].asString());
    call.reply["my_servers"] = ValueList(servers.begin(), servers.end());
    // The first of the account's servers is the one offered; -1 stands for an account that hasn't
    // played yet.
    call.reply["lastId"] = servers.empty() ? -1 : servers.front();
    call.reply["re"] = 1;
}

const ServerFunctions kFunctions{
    {"account/quenmarks/sign", signUp},
    {"account/quenmarks/oneKeySign", signUpWithOneKey},
    {"account/quenmarks/loginTovix", logInByToken},
    {"account/quenmarks/login", logIn},
};

}  // namespace
}  // namespace Orvanta
