#pragma once

#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include "journeys/pvp/LiveMatchJourney.h"

namespace Orvanta {

// The test runs in two processes, each a whole game with its own folder, with a line between them.
class TwoProcesses : public LiveMatchJourney {
public:
    void SetUp() override {
        int line[2];
        ASSERT_EQ(socketpair(AF_UNIX, SOCK_STREAM, 0, line), 0);
        std::fflush(nullptr);
        m_second = fork();
        m_line = line[isFirst()];
        close(line[!isFirst()]);
        LiveMatchJourney::SetUp();
    }

    void TearDown() override {
        close(m_line);
        m_isInStep = false;
        LiveMatchJourney::TearDown();
        std::fflush(nullptr);
        if (!isFirst()) _exit(HasFailure());
        int status = -1;
        waitpid(m_second, &status, 0);
        EXPECT_EQ(status, 0) << "The second game has failed";
    }

    bool isFirst() const { return m_second != 0; }

    // False when the other game has ended.
    template <class Beat>
    bool swapBeats(const Beat& own, Beat& other) const {
        return send(m_line, &own, sizeof own, MSG_NOSIGNAL) > 0 &&
               recv(m_line, &other, sizeof other, MSG_WAITALL) > 0;
    }

    // While both games swap their beats, frame by frame.
    bool m_isInStep = false;
    int m_line = -1;

private:
    pid_t m_second = 0;
};

}  // namespace Orvanta
