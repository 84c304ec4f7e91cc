// What the stand-in server confirms, it has: also on a full disk, after a crash, and with a clock that was
// wrong.
#include <sys/resource.h>

#include <csignal>

#include "core/files/Md5.h"
#include "engine/base/Clock.h"
#include "engine/io/FileUtils.h"
#include "journeys/support/Journey.h"

namespace Orvanta {
namespace {

// Nothing can be written while it lasts.
class FullDisk {
public:
    FullDisk() {
        // A write beyond the limit raises SIGXFSZ, which ends the process by default. Ignored, it
        // lets the write fail with an error that the server can handle.
        std::signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &m_usual);
        // Only the soft limit drops to 0. The hard one stays as it was, since an ordinary process
        // could not raise it again in the destructor.
        const rlimit none{0, m_usual.rlim_max};
        setrlimit(RLIMIT_FSIZE, &none);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &m_usual); }

private:
    rlimit m_usual{};
};

class Storage : public Journey {
protected:
    void loseRecordOf(const std::string& account) {
        EXPECT_TRUE(FileUtils::instance().removeFile("server/player_1_" + md5(account) + ".json")) << account;
    }
};

TEST_F(Storage, DoesNothingThatItCannotWrite) {
    enterAs("veteran");
    const int before = gold();
    tap("mailBtn");
    {
        const FullDisk disk;
        tap("getOneBtn");
        tap("Confirm");
        EXPECT_EQ(gold(), before);
        // A newcomer needs a record of his own, and as that can't be written either, he is refused
        // instead of being let in without one.
        EXPECT_THROW(callAs("stranger", "getMailData"), Refusal);
    }
    // The same letter still pays its 50 once there is room, so the failed attempt has not used it
    // up.
    tap("getOneBtn");
    EXPECT_EQ(gold(), before + 50);
    EXPECT_EQ(callAs("stranger", "getMailData"), "done");
    logInAgain();
    EXPECT_EQ(gold(), before + 50);
}

TEST_F(Storage, WhoeverLacksARecordGetsOneAndLocksOutNobody) {
    enterAs("veteran");
    callAs("stranger", "getMailData");
    // The server keeps the record of "stranger" under the longer name, so that one has to be used
    // for the file.
    for (const char* account : {"juno", "@tovixstranger"}) loseRecordOf(account);
    EXPECT_EQ(callAs("other", "getSuggestFriends"), "done");
    logInAgain();
    EXPECT_EQ(callAs("juno", "getMailData"), "done");
    EXPECT_EQ(callAs("stranger", "getMailData"), "done");
}

TEST_F(Storage, NobodyWaitsForATimeThatAWrongClockHasWritten) {
    enterAs("veteran", [](Value& player) {
        const int ahead = static_cast<int>(now()) + 30 * 24 * 3600;
        player["energy"] = 10;
        player["curSkillPoint"] = 0;
        player["energyCountedAt"] = player["nextPvpCanEnterTime"] = ahead;
        player["skillPoints"]["lastGetSkillPointTime"] = ahead;
        player["studyRoomDataMap"]["0"]["finishStudyTime"] = ahead;
    });
    skipTime(3600);
    wait(3);
    Value player = onServer();
    // The hour that was skipped brings 10 energy on top of the 10 set above. Had the server waited
    // for the written time, nothing would have come for 30 days.
    EXPECT_EQ(player["energy"].asInt(), 20);
    EXPECT_GE(player["curSkillPoint"].asInt(), 10);
    EXPECT_LT(player["nextPvpCanEnterTime"].asInt(), now());
    EXPECT_LT(player["studyRoomDataMap"]["0"]["finishStudyTime"].asInt(), now());
}

}  // namespace
}  // namespace Orvanta
