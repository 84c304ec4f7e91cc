// The same promises to somebody whose days are none like the other (docs/journeys.md).
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <iomanip>

#include "core/text/TimeTexts.h"
#include "engine/io/FileUtils.h"
#include "journeys/support/Chance.h"
#include "journeys/weeks/PayingPlayer.h"
#include "record/types/ActivityInfo.h"
#include "support/chooseSeeds.h"
#include "testing/phone/PublisherSdk.h"
#include "testing/server/GameServer.h"

namespace Orvanta {
namespace {

constexpr int kDay = 24 * 3600;

// He comes at any hour, stays away for days, pays in any order, on two phones, of which another player has
// one now and then. Each visit is a run of the game.
class ChangedDays : public PayingPlayer, public testing::WithParamInterface<int> {
protected:
    // What the game hears of a payment.
    enum class PayScreen { answers, isSilent, isKnownLate, outlivesTheGame };
    static constexpr std::array kPayScreens{"answers", "is silent", "is known late", "outlives the game"};

    void SetUp() override {
        PayingPlayer::SetUp();
        chance.seed(GetParam());
        bringHazel();
    }

    void waitUntilTime(double time) { clock_control::advance(time - now()); }

    // New Year's Eve and Day, a Sunday, a leap day, the ends and the middle of months.
    void chooseFirstDay() {
        constexpr std::array kDates{"2026-12-31", "2027-01-01", "2027-01-15", "2027-01-31",
                                    "2027-02-28", "2027-03-14", "2028-02-29", "2027-06-30"};
        const std::string date = anyOf(kDates);
        tell("begins on " + date);
        waitUntilTime(getTimeFromString(date) + drawHour());
    }

    // Just after midnight and before it, when the inn serves and when it doesn't.
    double drawHour() { return anyOf(std::array{0.02, 4.0, 12.5, 16.0, 23.8}) * 3600; }

    void use(int phone, const std::function<void()>& play) {
        const unsigned seed = chance();
        inEarlierRun([&] {
            chance.seed(seed);
            const std::string folder = writablePath() + "phone" + std::to_string(phone) + "/";
            FileUtils::instance().createDirectory(folder);
            FileUtils::instance().setWritablePath(folder);
            std::filesystem::current_path(folder);
            server().writeSettings(folder);
            server().setSilence(4);
            watchServer();
            play();
            std::ofstream(writablePath() + "time") << std::setprecision(12) << now();
        });
        double end = 0;
        std::ifstream(writablePath() + "time") >> end;
        waitUntilTime(std::max(end + 60, now()));
    }

    void enter() {
        // He waits for an answer before he taps on.
        if (happens(0.5)) setLatency([] { return anyOf(std::array{0.05, 0.2, 0.6}); });
        skipPrologue();
        launch();
        logIn();
        waitForTown();
        // What has been paid behind a killed game may arrive.
        wait(3);
        closeAll();
    }

    // The phone lies there until the next day, and he plays on without a login.
    void sleepOverTheGame() {
        closeAll();
        rest(static_cast<double>(getTimeAtTotay(24, 0, 0)) - now() + drawHour());
        tell("takes up the phone again");
        waitForTown();
        wait(3);
        closeAll();
        playDay();
    }

    void letAnotherPlay() {
        tell("lends his phone");
        changeAccount("other");
        waitForTown();
        wait(3);
        changeAccount("player1");
        waitForTown();
    }

    void payBy(PayScreen screen, const std::string& product) {
        constexpr int kLate = 200;
        tell("pays for " + product + ", and the pay screen " + kPayScreens.at(static_cast<int>(screen)));
        m_screen = screen;
        PublisherSdk::instance().answersPayments =
            screen == PayScreen::answers || screen == PayScreen::isKnownLate;
        changeOnServer(
            [&](Value& player) { player["publisherDelay"] = screen == PayScreen::isKnownLate ? kLate : 0; });
        pay(product);
        if (screen == PayScreen::isKnownLate) {
            rest(kLate);
            wait(20);
        }
        closeAll();
    }

    // The game has heard of nothing yet.
    void onPaid() override {
        if (m_screen != PayScreen::outlivesTheGame) return;
        std::fflush(nullptr);
        _exit(HasFailure());
    }

    // Whatever he gets done.
    void hurryOnABadDay(const std::vector<Errand>& errands) {
        constexpr std::array kFaults{"slow", "silent:1", "cutOff:1", "1001:1", "emptyReply:1", "cutOff"};
        for (const Errand& errand : errands) {
            if (!isOpen(errand)) continue;
            const std::string fault = anyOf(kFaults);
            tell("has to do with a server that fails: " + fault);
            failOnServer("*", fault);
            const bool isDone = attempt([&] { errand.run(*this); });
            failOnServer("*", "");
            if (isDone) continue;
            logInAgain();
            waitForTown();
        }
    }

    static void tell(const std::string& what) {
        const auto time = static_cast<std::time_t>(now());
        std::array<char, 32> text{};
        std::strftime(text.data(), text.size(), "%F %R", std::gmtime(&time));
        log(std::string("The payer, ") + text.data() + ": " + what);
    }

private:
    PayScreen m_screen = PayScreen::answers;
};

TEST_P(ChangedDays, KeepEachPromiseOnce) {
    constexpr std::array kDaysBetween{1, 1, 1, 1, 2, 3, 8, 15};
    const int visits = readSetting("DAYS", 4);
    std::vector<std::string> products = listProducts();
    std::ranges::shuffle(products, chance);
    const std::size_t productsOfVisit = (products.size() + visits - 1) / visits;
    chooseFirstDay();
    use(0, [this] { playFirstEvening(); });
    for (int visit = 0; visit < visits; ++visit) {
        if (visit > 0) {
            const double midnight = now() - std::fmod(now(), kDay);
            waitUntilTime(midnight + anyOf(kDaysBetween) * kDay + drawHour());
        }
        const int phone = happens(0.4);
        std::vector<std::pair<std::string, PayScreen>> payments;
        for (std::size_t count = 0; count < productsOfVisit && !products.empty(); ++count) {
            payments.emplace_back(products.back(), static_cast<PayScreen>(anyOf(std::array{0, 0, 1, 2, 3})));
            products.pop_back();
        }
        for (const auto& [product, screen] : payments)
            if (screen == PayScreen::outlivesTheGame)
                use(phone, [&] {
                    enter();
                    payBy(screen, product);
                });
        use(phone, [&] {
            tell("comes");
            enter();
            if (happens(0.3)) letAnotherPlay();
            for (const auto& [product, screen] : payments)
                if (screen != PayScreen::outlivesTheGame) payBy(screen, product);
            if (happens(0.4)) hurryOnABadDay(kPaid);
            if (happens(0.4)) hurryOnABadDay(kGifts);
            playDay();
            if (happens(0.3)) sleepOverTheGame();
            EXPECT_EQ(gold(), own()["gold"].asInt());
            EXPECT_EQ(copper(), own()["copper"].asInt());
        });
    }
    expectPromisesKept();
}

INSTANTIATE_TEST_SUITE_P(Seeds, ChangedDays, testing::ValuesIn(chooseSeeds(3)));

}  // namespace
}  // namespace Orvanta
