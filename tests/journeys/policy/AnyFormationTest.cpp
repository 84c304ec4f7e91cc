#include "core/windows/AlertViewUI.h"
#include "journeys/policy/FormationJourney.h"
#include "journeys/support/Chance.h"
#include "journeys/support/NewRecords.h"
#include "server/pending/WaitingFormation.h"
#include "support/chooseSeeds.h"
#include "testing/server/GameServer.h"

namespace Orvanta {
namespace {

// Heroes, aids and pieces come and go by chance, and so do answers, records and players.
class AnyFormation : public FormationJourney, public testing::WithParamInterface<int> {
protected:
    void settleAlerts() {
        wait(1);
        while (topWindow<AlertViewUI>()) tap("Confirm");
    }
    void closeList() {
        tap("closeBtnNode");
        settleAlerts();
    }
    void putAny() {
        put(1 + draw(2), anyOf(std::array{"Crane sign", "Tiger sign", "Tortoise sign", "Serpent sign",
                                          "Moon sign", "Ember sign"}));
        closeList();
    }
    void removeAny() {
        const int slot = 1 + draw(2);
        if (!board().contains(slot)) return;
        tapSlot(slot);
        tap("deleteBtnNode");
        closeList();
    }
    void changeAny(const std::string& button, const std::array<const char*, 2>& names) {
        tap(button);
        tap(beside("charListView", anyOf(names)));
        tap("returnBtn");
        wait(1);
    }
    static std::string describe() {
        const KeptFormation present = WaitingFormation::present();
        std::ostringstream text;
        for (const int hero : present.team) text << hero << ' ';
        for (const int aid : present.aids) text << "aid " << aid << ' ';
        for (const Board& board : present.boards)
            for (const auto& [slot, piece] : board)
                if (slot > 0) text << slot << ':' << piece << ' ';
        return text.str();
    }
    void leaveAndReturn(const std::function<void()>& leave) {
        const std::string expected = describe();
        close();
        settleAlerts();
        leave();
        open();
        EXPECT_EQ(describe(), expected);
    }
    void visitAnother() {
        changeAccount("other");
        changeAccount("veteran");
    }
    void failNextUpload() {
        failOnServer("updateCharPolicyMapDataV3",
                     anyOf(std::array{"badRange:1", "cutOff:1", "silent:1", "slow:1", "0002:1"}));
    }
    void act() {
        switch (draw(12)) {
            case 0:
                return bringNewRecord();
            case 1:
                skipTime(400);
                return wait(2);
            case 2:
                return leaveAndReturn([] {});
            case 3:
                return leaveAndReturn([this] { logInAgain(); });
            case 4:
                return leaveAndReturn([this] { visitAnother(); });
            case 5:
            case 6:
                return failNextUpload();
            case 7:
                return removeAny();
            case 8:
                return changeAny("char-choose-node/changeBtn1", {"Ayla", "Old Wen"});
            case 9:
                return changeAny("aid-choose-node/changeBtn" + std::to_string(1 + draw(2)),
                                 {"Archer", "Sentry"});
            default:
                return putAny();
        }
    }
};

TEST_P(AnyFormation, StaysAsThePlayerSawItLast) {
    constexpr int kTurns = 20;
    server().setSilence(0.5f);
    bringHazel();
    chance.seed(GetParam());
    enter([](Value& player) {
        player["aidEntMap"] = ValueMap{{"60", ValueMap{{"infoId", "Aid_Archer"}, {"id", 60}}},
                                       {"61", ValueMap{{"infoId", "Aid_Sentry"}, {"id", 61}}}};
    });
    open();
    for (int turn = 0; turn < kTurns; ++turn) act();
    leaveAndReturn([this] { logInAgain(); });
}

INSTANTIATE_TEST_SUITE_P(Seeds, AnyFormation, testing::ValuesIn(chooseSeeds(1)));

}  // namespace
}  // namespace Orvanta
