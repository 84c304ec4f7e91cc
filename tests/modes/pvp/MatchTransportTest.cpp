#include "app/platform/java/JavaClass.h"
#include "modes/pvp/live/BluetoothMultiPlayerMatchImp.h"
#include "modes/pvp/live/MatchFrames.h"
#include "modes/pvp/live/MultiPlayerMatchKit.h"
#include "modes/pvp/live/Protocols.h"
#include "support/EngineTest.h"
#include "support/MatchListener.h"
#include "testing/phone/answerJava.h"

using namespace Orvanta;
using namespace Orvanta::Protocols;

namespace {

using Service = BluetoothMultiPlayerMatchImp;
using Lines = MatchListener::Lines;

JavaBytes bytesOf(std::string digits) {
    std::erase(digits, ' ');
    JavaBytes bytes;
    for (std::size_t i = 0; i < digits.size(); i += 2)
        bytes.push_back(static_cast<unsigned char>(std::stoi(digits.substr(i, 2), nullptr, 16)));
    return bytes;
}

class MatchTransport : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        runScene();
        const JavaClass service = JavaClass::ofApp("BluetoothMatchService");
        answerJava(service, "_stop", "()V",
                   [](const JavaArguments&) { MatchListener::told.push_back("stop"); });
        answerJava(service, "write", "([B)V",
                   [this](const JavaArguments& given) { written.push_back(std::get<JavaBytes>(given[0])); });
    }

    void TearDown() override {
        Service::nativeMatchFailed();
        JavaBridge::instance().clearFunctions();
        EngineTest::TearDown();
    }

    static void receive(const std::string& hex) {
        const JavaBytes bytes = bytesOf(hex);
        Service::nativeReadMessage(bytes, static_cast<int>(bytes.size()));
    }

    Lines takeTold() {
        step();
        return std::exchange(MatchListener::told, {});
    }

    MatchListener listener;
    std::vector<JavaBytes> written;
};

TEST_F(MatchTransport, EachMessageHasItsBytesAndReadsThemBack) {
    const std::string player =
        "06000000 415353415f31 03000000 01000000 01000000 78 01000000 02000000 03000000 04000000 00004843 "
        "01000000 6e";
    const PlayerInfo info{.level = 3, .equips = {{"x", 1, 2, 3, 4}}, .spawnX = 200, .name = "n"};
    const std::string fighter = "01000000 0000803f 00000040";
    const auto operate = [](const Operation& operation) {
        return [operation] { Operation::send(1, LogicDir::Left, 1, 2, operation); };
    };
    const std::vector<std::pair<std::function<void()>, std::string>> messages{
        {[] { TheFirstMasterMessage::send(0); }, "5d00"},
        {[&] { SyncPlayerInfo::send(info); }, "5e00" + player},
        {[] { SettingIndex::send(0, 1); }, "5f00 01000000"},
        {[&] {
             FinishSyncInfo::send({info, info});
         },
         "6000 02000000" + player + player},
        {[&] { RefreshPlayerInfo::send(1, info); }, "6100 01000000" + player},
        {[] { ReadyToStart::send(1, true); }, "6200 01000000 01"},
        {GotoPlayGame::send, "6300"},
        {FinishLoading::send, "6400"},
        {StartGame::send, "6500"},
        {operate(Operation::newMove(-1, 2, EntityMoveType::Run)),
         "6700 01000000 00000000" + fighter + "000080bf 00000040 01000000 00000000"},
        {[] { Operation::sendDash(1, LogicDir::Left, 1, 2); }, "6700 01000000 01000000" + fighter},
        {operate(Operation::newStop()), "6700 01000000 02000000" + fighter},
        {operate(Operation::newJump(2)), "6700 01000000 03000000" + fighter + "00000040"},
        {operate(Operation::newCastSkill("x")), "6700 01000000 04000000" + fighter + "01000000 78"},
        {[] {
             SyncState::send({{1, LogicDir::Right, OperateKeyType::Right, 1, 2}});
         },
         "6800 01000000 01000000 00000000 02000000 0000803f 00000040"},
        {[] { FightEvent::sendHPChanged(1, 1, 2); }, "6900 00000000 01000000 00000040 0000803f"},
        {[] { InviteNextTurn::send(true); }, "6b00 01"},
        {[] { ResponseInviteNextTurn::send(false); }, "6c00 00"},
        {GotoNextTurn::send, "6d00"},
    };

    Service::nativeStartMatch(true);
    for (const auto& [send, hex] : messages) {
        send();
        JavaBytes frame = bytesOf(hex);
        frame.insert(frame.begin(), {static_cast<unsigned char>(frame.size()), 0, 0, 0});
        EXPECT_EQ(written.back(), frame) << hex;
        const MatchFrames::Arrivals read = MatchFrames().read(frame);
        ASSERT_EQ(read.messages.size(), 1u) << hex;
        EXPECT_EQ(MatchFrames::frameOf(*read.messages[0]), frame) << hex;
    }
}

TEST_F(MatchTransport, MessagesThatNobodySendsHaveTheirLengths) {
    FightEvent place, other;
    place.event.kind = FightEventInfo::Kind::position;
    other.event.kind = FightEventInfo::Kind{7};
    for (const auto& [message, length] :
         std::vector<std::pair<const Protocol*, std::size_t>>{{&place, 62}, {&other, 10}})
        EXPECT_EQ(MatchFrames::frameOf(*message).size(), 4 + length);
    EXPECT_EQ(MatchFrames::frameOf(*Protocol::create(102)), bytesOf("07000000 6600 00 00000000"));
    EXPECT_EQ(MatchFrames::frameOf(*Protocol::create(106)), bytesOf("06000000 6a00 00000000"));
    EXPECT_EQ(MatchFrames::frameOf(*place.clone()).size(), 22u);
    EXPECT_EQ(Protocol::create(200), nullptr);
}

TEST_F(MatchTransport, FramesAreJoinedSplitAndSkipped) {
    const std::vector<std::pair<Lines, Lines>> cases{
        {{"06000000 5f00 01000000 06000000 5f00 02000000"}, {"1", "2"}},
        {{"060000", "00 5f00 0100", "0000"}, {"1"}},
        // An unknown id, a short body, no body, a height that is no number, and bytes to spare.
        {{"02000000 c800 04000000 5f00 0100 00000000",
          "1a000000 6700 00000000 03000000 00000000 00000000 00000000 0000c07f", "07000000 5f00 03000000 ff"},
         {"3"}},
        {{"06000000 5f00 01000000 ffffffff 06000000 5f00 02000000", "06000000 5f00 03000000"}, {"1", "stop"}},
        {{"01000100", "06000000 5f00 03000000"}, {"stop"}},
        // The longest one is waited for; the next connection forgets it.
        {{"00000100 5f00 01000000"}, {}},
        {{"06000000 5f00 04000000"}, {"4"}},
    };
    for (const auto& [arrays, expected] : cases) {
        Service::nativeStartMatch(false);
        EXPECT_EQ(takeTold(), (Lines{"joiner", "connected"}));
        for (const std::string& hex : arrays) receive(hex);
        EXPECT_TRUE(MatchListener::told.empty());
        EXPECT_EQ(takeTold(), expected) << arrays[0];
    }
}

TEST_F(MatchTransport, NothingPassesWithoutAConnection) {
    const auto talk = [] {
        receive("06000000 5f00 01000000");
        StartGame::send();
    };
    MultiPlayerMatchKit::init(2, 2, MultiPlayerMatchKit::KitType::Bluetooth, nullptr);
    talk();
    Service::nativeStartMatch(true);
    talk();
    Service::nativeConnectionLost();
    talk();
    Service::nativeMatchFailed();
    EXPECT_EQ(takeTold(), (Lines{"host", "connected", "1", "lost", "disconnected", "failed"}));
    EXPECT_EQ(written.size(), 1u);
}

}  // namespace
