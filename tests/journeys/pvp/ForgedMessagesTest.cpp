#include "battle/actors/entity/EntityObject.h"
#include "journeys/pvp/ScriptedPeer.h"

using namespace Orvanta;
using namespace Orvanta::Protocols;

namespace {

class ForgedMessages : public ScriptedPeer {
protected:
    using Ids = std::set<int>;

    // Says all that there is to say, of either player, but for what the other device may say now: at all, or
    // of itself.
    void expectNothingHeardBut(const Ids& allowed, const Ids& ofItself = {}) {
        const int itself = match().isHost() ? MatchRoster::kJoiner : MatchRoster::kHost;
        for (const int player : {MatchRoster::kHost, MatchRoster::kJoiner})
            for (const auto& message : everythingAbout(player)) {
                const int id = message->getId();
                if (allowed.contains(id) || (player == itself && ofItself.contains(id))) continue;
                const std::string before = describe();
                say(*message);
                EXPECT_EQ(describe(), before) << "message " << id << " of player " << player;
            }
    }

    void expectFightToGoOnUntilItsEnd(bool gameHosts) {
        const float hp = hero().getCurHp();
        hold(gameHosts ? "rightArrow" : "leftArrow", 0.3f);
        EXPECT_EQ(hero().getCurHp(), hp);
        gameHosts ? rival().hurtByDamange(1e6f, true) : say(make<FinishGame>(true, 1));
        waitFor("Won 1   Lost 0");
    }

private:
    static std::vector<std::unique_ptr<Protocol>> everythingAbout(int player) {
        std::vector<std::unique_ptr<Protocol>> all;
        const auto add = [&](const auto&... messages) {
            (all.push_back(std::make_unique<std::decay_t<decltype(messages)>>(messages)), ...);
        };
        add(TheFirstMasterMessage(), make<SyncPlayerInfo>(kPeer), make<SettingIndex>(player),
            make<FinishSyncInfo>(std::vector{kPeer, kPeer}), make<RefreshPlayerInfo>(player, kPeer),
            make<ReadyToStart>(player, true), GotoPlayGame(), FinishLoading(), StartGame(),
            make<FinishGame>(true, player), by(player, 500, Operation::newMove(1, 0, EntityMoveType::Run)),
            by(player, 500, Operation::newDash()), by(player, 500, Operation::newJump(100)),
            by(player, 500, Operation::newCastSkill("Normal_Attack")),
            make<SyncState>(std::vector<StateInfo>{{player, LogicDir::Left, OperateKeyType::Left, 500, 0}}),
            make<FightEvent>(FightEventInfo{.playerIndex = player, .newHp = 0}),
            make<FightEvent>(FightEventInfo{.playerIndex = player, .newHp = 1e9f}),
            make<FightEvent>(
                FightEventInfo{.kind = FightEventInfo::Kind::position, .playerIndex = player, .x = 500}),
            make<LeaveGame>(player), make<InviteNextTurn>(true), make<ResponseInviteNextTurn>(true),
            GotoNextTurn());
        return all;
    }

    // What the player sees of the match, and what the record will keep.
    std::string describe() const {
        std::ostringstream text;
        const MatchRoster& roster = match().getRoster();
        text << "state " << static_cast<int>(match().getState()) << ", windows "
             << ModuleUI::s_waitingStack.size() << ", connected " << isConnected << ", index "
             << roster.getOwnIndex() << ", won " << match().getWinCount() << ", lost "
             << match().getLoseCount();
        for (int index = 0; roster.has(index); ++index)
            text << ", " << roster.getPlayers()[index].characterId << " ready " << roster.isReady(index);
        // They come while the stage loads.
        if (match().isGameStarted())
            for (const EntityObject* fighter : {&hero(), &rival()})
                text << ", " << fighter->getCurHp() << " at " << fighter->getPositionX() << " idle "
                     << fighter->isInStandByState();
        return text.str();
    }
};

TEST_F(ForgedMessages, OfAJoinerChangeNothingThatIsTheHosts) {
    connect(true);
    expectNothingHeardBut({94});
    introduce();
    waitForPreFight();
    expectNothingHeardBut({}, {97, 98});
    beginLoading();
    expectNothingHeardBut({100}, {97});
    waitUntil([] { return match().getOtherSidePlayer(); });
    say(FinishLoading());
    waitForFight();
    expectNothingHeardBut({106, 107}, {103});
    expectFightToGoOnUntilItsEnd(true);
    expectNothingHeardBut({107});
}

TEST_F(ForgedMessages, OfAHostChangeNothingThatIsTheJoiners) {
    connect(false);
    expectNothingHeardBut({93, 95, 96});
    introduce();
    waitForPreFight();
    expectNothingHeardBut({}, {97, 98});
    beginLoading();
    expectNothingHeardBut({101}, {97});
    waitUntil([] { return match().getOtherSidePlayer(); });
    say(StartGame());
    waitForFight();
    expectNothingHeardBut({102, 103, 104, 105, 106, 107});
    expectFightToGoOnUntilItsEnd(false);
    expectNothingHeardBut({107});
}

}  // namespace
