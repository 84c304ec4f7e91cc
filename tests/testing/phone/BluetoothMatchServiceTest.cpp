#include "testing/phone/BluetoothMatchService.h"

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include "support/EngineTest.h"
#include "support/MatchListener.h"
#include "support/findFreePort.h"

using namespace Orvanta;

namespace {

using Lines = MatchListener::Lines;
using State = BluetoothMatchService::State;

class BluetoothMatchServiceTest : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        runScene();
        service.install();
        service.port = findFreePort();
    }

    static MultiPlayerMatchKit& kit() { return *MultiPlayerMatchKit::s_self; }

    // What the game has heard by then.
    Lines await(State state) {
        for (int tries = 0; tries < 30000 && service.getState() != state; ++tries)
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        EXPECT_EQ(service.getState(), state);
        step();
        return std::exchange(MatchListener::told, {});
    }

    int join() const {
        const int peer = socket(AF_INET, SOCK_STREAM, 0);
        const sockaddr_in address{.sin_family = AF_INET,
                                  .sin_port = htons(static_cast<std::uint16_t>(service.port)),
                                  .sin_addr = {htonl(INADDR_LOOPBACK)}};
        EXPECT_EQ(connect(peer, reinterpret_cast<const sockaddr*>(&address), sizeof address), 0);
        return peer;
    }

    MatchListener listener;
    BluetoothMatchService& service = BluetoothMatchService::instance();
};

TEST_F(BluetoothMatchServiceTest, AStrangersPortIsRefusedAndAnotherGamesTaken) {
    for (const char* wrong : {"soon", "0", "70000", "4711x"}) EXPECT_FALSE(service.meetAt(wrong)) << wrong;
    const std::string port = std::to_string(findFreePort());
    ASSERT_TRUE(service.meetAt(port));
    kit().instantMatch();
    await(State::listening);
    EXPECT_TRUE(service.meetAt(port));
    kit().cancelMath();
    await(State::idle);

    const int stranger = socket(AF_INET, SOCK_STREAM, 0);
    const sockaddr_in address{.sin_family = AF_INET,
                              .sin_port = htons(static_cast<std::uint16_t>(service.port)),
                              .sin_addr = {htonl(INADDR_LOOPBACK)}};
    ASSERT_EQ(bind(stranger, reinterpret_cast<const sockaddr*>(&address), sizeof address), 0);
    ASSERT_EQ(listen(stranger, 1), 0);
    EXPECT_FALSE(service.meetAt(port));
    close(stranger);
}

TEST_F(BluetoothMatchServiceTest, WhoStaysAloneOrStopsSearchingIsToldSo) {
    service.patience = std::chrono::milliseconds(50);
    kit().hostMatch();
    EXPECT_EQ(await(State::idle), Lines{"failed"});

    service.patience = std::chrono::minutes(10);
    kit().instantMatch();
    await(State::listening);
    kit().cancelMath();
    EXPECT_EQ(await(State::idle), Lines{"failed"});
}

TEST_F(BluetoothMatchServiceTest, APeerThatGoesIsLostOnceAndWritingToItIsHarmless) {
    kit().hostMatch();
    await(State::listening);
    kit().hostMatch();
    const int peer = join();
    EXPECT_EQ(await(State::connected), (Lines{"host", "connected"}));

    ASSERT_EQ(send(peer, "\6\0\0\0\x5f\0\7\0\0\0", 10, 0), 10);
    close(peer);
    while (service.getBytesHandedOn() < 10) std::this_thread::yield();
    for (int i = 0; i < 100; ++i) Protocols::StartGame::send();
    kit().disconnect();
    EXPECT_EQ(await(State::idle), (Lines{"7", "lost", "disconnected"}));
}

}  // namespace
