#include "modes/pvp/live/MessageRules.h"

#include "modes/pvp/live/Protocols.h"

namespace Orvanta {

namespace {

using namespace Protocols;
using enum MultiPlayDelegate::State;

enum class Sender { host = MatchRoster::kHost, joiner = MatchRoster::kJoiner, either };
enum class Subject { itself, anyone };

struct Rule {
    int messageId;
    Sender sender;
    std::vector<MultiPlayDelegate::State> states;
    Subject subject = Subject::itself;
};

const std::vector<Rule> kRules{
    {TheFirstMasterMessage::kId, Sender::host, {Matching}},
    {SyncPlayerInfo::kId, Sender::joiner, {Matching}},
    {SettingIndex::kId, Sender::host, {Matching}},
    {FinishSyncInfo::kId, Sender::host, {Matching}},
    // It may cross the host's start, and then still counts for the fighters that are being loaded.
    {RefreshPlayerInfo::kId, Sender::either, {PreFight, Loading}},
    {ReadyToStart::kId, Sender::either, {PreFight}},
    {GotoPlayGame::kId, Sender::host, {PreFight}},
    {FinishLoading::kId, Sender::joiner, {Loading}},
    {StartGame::kId, Sender::host, {Loading}},
    // The joiner may have decided already, when it heard nothing for too long.
    {FinishGame::kId, Sender::host, {Fighting, Finished}},
    {Operation::kId, Sender::joiner, {Fighting}},
    // It confirms what the joiner has asked for.
    {Operation::kId, Sender::host, {Fighting}, Subject::anyone},
    {SyncState::kId, Sender::host, {Fighting}},
    {FightEvent::kId, Sender::host, {Fighting}, Subject::anyone},
    {LeaveGame::kId, Sender::either, {Fighting}},
    // Who has fallen may ask before the fight is over here, too.
    {InviteNextTurn::kId, Sender::either, {Fighting, Finished}},
    {ResponseInviteNextTurn::kId, Sender::either, {Finished}},
    {GotoNextTurn::kId, Sender::host, {Finished}},
};

}  // namespace

bool mayBeSaid(int messageId, int sender, int subject, MultiPlayDelegate::State state) {
    return std::ranges::any_of(kRules, [&](const Rule& rule) {
        return rule.messageId == messageId &&
               (rule.sender == Sender::either || rule.sender == static_cast<Sender>(sender)) &&
               (rule.subject == Subject::anyone || subject == sender) &&
               std::ranges::count(rule.states, state) > 0;
    });
}

}  // namespace Orvanta
