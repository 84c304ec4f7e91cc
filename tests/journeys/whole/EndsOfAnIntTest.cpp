#include "journeys/support/DirectLink.h"
#include "journeys/support/NewRecords.h"
#include "journeys/whole/RestlessPlayer.h"
#include "server/record/RecordWatch.h"
#include "support/chooseSeeds.h"
#include "testing/phone/PublisherSdk.h"
#include "testing/server/GameServer.h"
#include "testing/server/JsonText.h"

namespace Orvanta {
namespace {

// The server says the largest and the smallest number in places where no player comes near them.
class EndsOfAnInt : public Journey, public testing::WithParamInterface<int> {
protected:
    void SetUp() override {
        Journey::SetUp();
        expectMissing("");
        // A change of account leads to the same one.
        PublisherSdk::instance().tokens = {"veteran"};
        server().setPlain(true);
        server().getAccounts().watcher = nullptr;
        enterAs("veteran");
        waitForTown();
        carryReplies();
        // That link has no session yet.
        logInAgain();
        waitForTown();
    }

    void nextFrame() override {
        if (m_oddLink) m_oddLink->deliverDue();
        Journey::nextFrame();
    }

    // Numbers of eleven digits may run into each other, and name no picture.
    void look(const std::string&) override {}

    // How many of a reply's numbers are odd.
    double m_share = 0;

private:
    void carryReplies() {
        m_oddLink = std::make_unique<DirectLink>(server());
        m_oddLink->stopComparing();
        answerHttp([this](const HttpRequest& request, const HttpClient::Answer& answer) {
            m_oddLink->send(request,
                            [=, this](long status, const std::string& headers, const std::string& data) {
                                answer(status, headers, withOddNumbers(data));
                            });
        });
    }

    std::string withOddNumbers(const std::string& reply) {
        constexpr std::size_t kCode = 4;
        if (m_share == 0 || reply.size() <= kCode) return reply;
        const Value body = valueOfJson(reply.substr(kCode));
        return body.isNone() ? reply : reply.substr(0, kCode) + jsonOfReply(withOddNumbers(body));
    }

    Value withOddNumbers(const Value& value) {
        constexpr std::array kEnds{std::numeric_limits<int>::min(), std::numeric_limits<int>::max()};
        switch (value.kind()) {
            case Value::Kind::list: {
                ValueList list;
                for (const Value& element : value.asList()) list.push_back(withOddNumbers(element));
                return list;
            }
            case Value::Kind::map: {
                ValueMap map;
                // A character without its own number is none.
                for (const auto& [name, member] : value.asMap())
                    map[name] = name == "id" ? member : withOddNumbers(member);
                return map;
            }
            case Value::Kind::integer:
                return happens(m_share) ? Value(anyOf(kEnds)) : value;
            default:
                return value;
        }
    }

    std::unique_ptr<DirectLink> m_oddLink;
};

TEST_P(EndsOfAnInt, AreBorneByEveryWindow) {
    constexpr int kRounds = 3;
    constexpr int kGesturesInARound = 70;
    RestlessPlayer player;
    chance.seed(71000 + GetParam());
    for (int round = 0; round < kRounds; ++round) {
        m_share = 0.1;
        bringNewRecord();
        for (int gesture = 0; gesture < kGesturesInARound; ++gesture) player.makeGesture();
        m_share = 0;
        // It comes once the player stands still.
        RecordWatch::getInstance()->noteOld();
        player.goHome();
    }
}

INSTANTIATE_TEST_SUITE_P(Seeds, EndsOfAnInt, testing::ValuesIn(chooseSeeds(1)));

}  // namespace
}  // namespace Orvanta
