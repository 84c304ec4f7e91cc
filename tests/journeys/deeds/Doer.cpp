#include "journeys/deeds/Doer.h"

#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "core/windows/AlertViewUI.h"
#include "engine/io/FileUtils.h"
#include "journeys/support/Battle.h"
#include "journeys/support/DirectLink.h"
#include "journeys/support/hasContentChanged.h"
#include "server/pending/BattleRules.h"
#include "server/pending/OpenOrders.h"
#include "stages/session/CurrentStage.h"
#include "support/readSetting.h"
#include "testing/server/GameServer.h"
#include "testing/server/JsonText.h"
#include "testing/server/NewPlayer.h"

namespace Orvanta {
namespace {

// Without an answer no result may show.
std::function<bool()> orEndsWithout(const std::function<bool()>& hasResult) {
    return [hasResult, hasBegun = false]() mutable {
        hasBegun |= GameFrame::currentPlayer() != nullptr;
        return topWindow<AlertViewUI>() || (hasBegun && !GameFrame::s_pCurFrame) || hasResult();
    };
}

}  // namespace

Step::Step(const char* target, Place place) : Step(Target(target, place)) {}
Step::Step(const Target& target) : act([target](Doer& player) { player.tap(target); }) {}

Step reach(const Target& target) {
    return [target](Doer& player) {
        player.scrollTo(target);
        player.tap(target);
    };
}

Step pause(float seconds) {
    return [seconds](Doer& player) { player.rest(seconds); };
}

Step type(const Target& field, const std::string& text) {
    return [field, text](Doer& player) { player.typeInto(field, text); };
}

std::vector<Step> onward(std::vector<Step> way, const std::vector<Step>& further) {
    way.insert(way.end(), further.begin(), further.end());
    return way;
}

Step awaitPayment() {
    return [](Doer& player) {
        constexpr float kUntilItShows = 4;
        player.waitUntil([] { return OpenOrders::getInstance()->list().empty(); });
        player.wait(kUntilItShows);
    };
}

Step enter(const std::string& building, const std::string& sight) {
    return [building, sight](Doer& player) {
        player.tapInWorld(building + "Door");
        player.waitFor(sight);
        player.wait(1);
    };
}

Step fallUntil(const Target& sight) {
    return [sight](Doer& player) { fallUntil(orEndsWithout([&] { return player.isShown(sight); })); };
}

Step strikeAndFallUntil(const Target& sight) {
    return [sight](Doer& player) {
        constexpr int kDamage = 500;
        constexpr float kLongestWay = 30;
        player.waitUntil([] { return GameFrame::currentPlayer() != nullptr; }, kLongestWay);
        stageSession().setCurPubBossDamage(kDamage);
        fallUntil(orEndsWithout([&] { return player.isShown(sight); }));
    };
}

Step fellAllUntil(const Target& sight) {
    return fellAllUntil([sight] { return journey().isShown(sight); });
}

Step fellAllUntil(const std::function<bool()>& isOver) {
    return [isOver](Doer&) { fellEnemiesUntil(orEndsWithout(isOver)); };
}

bool Deed::endsBattle() const {
    return BattleRules::all().contains(functions.front());
}

Deeds::Deeds(std::initializer_list<Deed> deeds) {
    all().insert(all().end(), deeds);
}

std::vector<Deed>& Deeds::all() {
    static std::vector<Deed> deeds;
    return deeds;
}

std::vector<const Deed*> Deeds::choose(std::string_view usual) {
    std::vector<const Deed*> chosen;
    for (const Deed& deed : all())
        if (readSetting("ALL", 0) || deed.name == usual) chosen.push_back(&deed);
    return chosen;
}

void Doer::rest(float seconds) {
    constexpr float kWatched = 5;
    const float unwatched = seconds > 2 * kWatched ? seconds - kWatched : 0;
    if (unwatched > 0) skipTime(unwatched);
    wait(seconds - unwatched);
}

void Doer::prepare(const Deed& deed) {
    watch(deed);
    for (const Call& call : deed.before)
        EXPECT_EQ(callAs(call.account, call.function, valueOfJson(call.request).asMap()), "done")
            << call.function;
    enterAs("veteran", [&](Value& player) {
        overlay(player, valueOfJson(deed.record));
        onRecord(player);
    });
    waitForTown();
}

void Doer::approach(const Deed& deed) {
    prepare(deed);
    follow(deed.way);
}

void Doer::returnFor(const Deed& deed) {
    watch(deed);
    chooseAccount("veteran");
    launch();
    logIn();
    waitForTown();
}

void Doer::follow(const std::vector<Step>& steps) {
    for (const Step& step : steps) step.act(*this);
}

int Doer::countChanges(const std::string& function) const {
    std::ifstream changes(changesFile());
    return static_cast<int>(std::count(std::istream_iterator<std::string>(changes), {}, function));
}

void Doer::die() {
    std::fflush(nullptr);
    _exit(HasFailure());
}

void Doer::nextFrame() {
    if (!std::exchange(m_isWatching, true))
        answerHttp([this](const HttpRequest& request, const auto& answer) { carry(request, answer); });
    Journey::nextFrame();
}

bool Doer::isLastRequestGranted() {
    const Files before = readServer();
    link().send(*m_lastRequest, [](auto&&...) {});
    return hasServerChangedSince(before);
}

Doer::Files Doer::readServer() const {
    Files files;
    for (const auto& file : std::filesystem::recursive_directory_iterator(writablePath() + "server"))
        if (file.is_regular_file()) files[file.path()] = FileUtils::instance().readFile(file.path());
    return files;
}

bool Doer::hasServerChangedSince(const Files& before) const {
    return std::ranges::any_of(readServer(), [&before](const auto& file) {
        const auto former = before.find(file.first);
        if (former == before.end()) return true;
        return hasContentChanged(former->second, file.second);
    });
}

void Doer::carry(const HttpRequest& request, const HttpClient::Answer& answer) {
    onRequest(request.tag);
    if (!m_isReachable) return answer(0, "", "No way leads to the server");
    const std::string function = request.tag;
    const bool isWatched = std::ranges::count(m_functions, function) > 0;
    const Files before = isWatched ? readServer() : Files();
    if (isWatched) {
        m_lastRequest->url = request.url;
        m_lastRequest->method = request.method;
        m_lastRequest->data = request.data;
        m_lastRequest->headers = request.headers;
    }
    link().send(request, [=, this](long status, const std::string& headers, const std::string& data) {
        onReply(function, data.substr(0, 4));
        answer(status, headers, data);
    });
    if (!isWatched || !hasServerChangedSince(before)) return;
    std::ofstream(changesFile(), std::ios::app) << function << '\n';
    if (m_diesOnceServed) die();
}

}  // namespace Orvanta
