#include "server/RequestsTest.h"

#include "core/files/ResourceFiles.h"
#include "engine/io/FileUtils.h"
#include "testing/server/JsonText.h"

namespace Orvanta {
namespace {

bool hasAlert(Failure failure) {
    return failure != Failure::silent && failure != Failure::resend && failure != Failure::notice;
}

bool isToldFirst(Failure failure) {
    return failure == Failure::alert || !hasAlert(failure);
}

bool matches(const std::string& body, const std::string& wanted) {
    if (const Value whole = valueOfJson(wanted); whole.kind() == Value::Kind::map)
        return valueOfJson(body) == whole;
    return wanted.empty() ? body.empty() : body.find(wanted) != std::string::npos;
}

}  // namespace

void RequestsTest::SetUp() {
    ServerTest::SetUp();
    GameRecord::clearAll();
    record().m_characterDataMap[7].m_saveInstanceId = 7;
    record().setCurRoleId(7, StageType::Normal, 0);
}

void RequestsTest::TearDown() {
    // The game remembers the last mark.
    FileUtils::instance().writeFile("offlineMode.txt", "no");
    EXPECT_FALSE(isOfflineVer());
    GameRecord::clearAll();
    ServerTest::TearDown();
}

Heard RequestsTest::listener() {
    return {&heard, &heardBeforeAlert, [] { return openAlert() != nullptr; }};
}

void RequestsTest::ask(const Request& request, const std::string& reply) {
    heard.clear();
    sent.clear();
    replies[request.function] = reply;
    request.ask(listener());
    waitForReplies();
}

void RequestsTest::goOffline() {
    FileUtils::instance().writeFile("offlineMode.txt", "yes");
}

TEST_P(RequestTableTest, SuccessesReachTheCaller) {
    for (const Request& request : GetParam()) {
        SCOPED_TRACE(request.function);
        ask(request, std::string("1000") + request.reply);
        ASSERT_EQ(sent.size(), 1u);
        EXPECT_EQ(sent[0].function, request.function);
        EXPECT_TRUE(matches(sent[0].body, request.body)) << sent[0].body;
        EXPECT_EQ(heard, Lines{request.success});
        EXPECT_EQ(openAlert(), nullptr);
    }
}

TEST_P(RequestTableTest, FailuresTakeTheirWay) {
    for (const Request& request : GetParam()) {
        SCOPED_TRACE(request.function);
        const bool isUnreached = request.failure == Failure::alertToldOnTapIfUnreached;
        ask(request, isUnreached ? "" : "1001why");
        // Until the last repetition, or the question for the record, has ended.
        if (isUnreached) waitForReplies();
        if (request.failure == Failure::resend) run(6);
        const Lines refusal = *request.refusal ? Lines{request.refusal} : Lines{};
        EXPECT_EQ(heard, isUnreached || request.failure == Failure::alertToldOnTap ? Lines{} : refusal);
        EXPECT_EQ(std::ranges::count(sent, request.function, &Sent::function) > 1,
                  request.failure == Failure::resend);
        EXPECT_EQ(openAlert() != nullptr, hasAlert(request.failure));
        EXPECT_TRUE(heard.empty() || heardBeforeAlert == isToldFirst(request.failure));
        if (!openAlert()) {
            EXPECT_TRUE(request.failure != Failure::notice || shows(WebServers::getErrorCodeDesc("1001")));
            run(2.5f);
            continue;
        }
        replies[request.function] = std::string("1000") + request.reply;
        tapConfirm();
        run(2);
        EXPECT_EQ(heard, request.failure == Failure::retryAlways ? Lines{request.success} : refusal);
        EXPECT_EQ(openAlert(), nullptr);
    }
}

}  // namespace Orvanta
