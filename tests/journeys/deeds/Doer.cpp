#include "journeys/deeds/Doer.h"

#include <unistd.h>

#include <fstream>

#include "battle/actors/entity/EntityObject.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/GameFrame.h"
#include "testing/server/JsonText.h"
#include "testing/server/NewPlayer.h"

namespace Orvanta {

Step::Step(const char* target, Target::Place place) : Step(Target(target, place)) {}
Step::Step(const Target& target) : act([target](Doer& player) { player.tap(target); }) {}

Step reach(const Target& target) {
    return [target](Doer& player) {
        player.scrollTo(target);
        player.tap(target);
    };
}

Step pause(float seconds) {
    return [seconds](Doer& player) { player.wait(seconds); };
}

Step type(const Target& field, const std::string& text) {
    return [field, text](Doer& player) { player.typeInto(field, text); };
}

Deeds::Deeds(std::initializer_list<Deed> deeds) {
    all().insert(all().end(), deeds);
}

std::vector<Deed>& Deeds::all() {
    static std::vector<Deed> deeds;
    return deeds;
}

void Doer::approach(const Deed& deed) {
    m_functions = deed.functions;
    for (const Call& call : deed.before)
        callAs(call.account, call.function, valueOfJson(call.request).asMap());
    enterAs("veteran", [&](Value& player) { overlay(player, valueOfJson(deed.record)); });
    waitForTown();
    follow(deed.way);
}

void Doer::returnFor(const Deed& deed) {
    m_functions = deed.functions;
    chooseAccount("veteran");
    launch();
    logIn();
    waitForTown();
}

void Doer::fellUntil(bool isWinning, const std::function<bool()>& isOver) {
    constexpr float kLongestFight = 60;
    const auto fell = [&] {
        if (GameWorld* world = GameFrame::currentWorld(); world && GameFrame::currentPlayer())
            for (EntityObject* fighter : isWinning ? world->getEnemyObjSet() : world->getSelfObjSet())
                if (fighter->getCurHp() > 0) fighter->setCurHp(-1);
        return isOver();
    };
    waitUntil(fell, kLongestFight);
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
    if (!m_watchedLink) {
        m_watchedLink = std::make_unique<DirectLink>(server());
        answerHttp([this](const HttpRequest& request, const auto& answer) { carry(request, answer); });
    }
    m_watchedLink->deliverDue();
    RestlessPlayer::nextFrame();
}

void Doer::carry(const HttpRequest& request, const HttpClient::Answer& answer) {
    if (!m_isReachable) return answer(0, "", "No way leads to the server");
    const std::string& function = request.tag;
    const bool isWatched = std::ranges::count(m_functions, function) > 0;
    const Value before = isWatched ? onServer() : Value();
    m_watchedLink->send(request, answer);
    if (!isWatched || onServer() == before) return;
    std::ofstream(changesFile(), std::ios::app) << function << '\n';
    if (m_diesOnceServed) die();
}

}  // namespace Orvanta
