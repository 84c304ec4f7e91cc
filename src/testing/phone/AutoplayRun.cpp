#include "testing/phone/AutoplayRun.h"

#include <cxxabi.h>

#include "core/base/FindRecord.h"
#include "core/text/TextHelpers.h"
#include "core/windows/ModuleUI.h"
#include "engine/base/Clock.h"
#include "engine/director/Director.h"
#include "engine/io/FileUtils.h"
#include "engine/scene/Scene.h"
#include "testing/autoplay/DriverSteps.h"
#include "testing/autoplay/FakeFighter.h"
#include "testing/autoplay/GameCycle.h"
#include "testing/autoplay/ResultLog.h"
#include "testing/autoplay/StageTape.h"
#include "testing/phone/PublisherSdk.h"

namespace Orvanta {
namespace {

FakeFighter& driver() {
    return *FakeFighter::getInstance();
}

std::string classOf(const Node* node) {
    if (!node) return "none";
    const char* mangled = typeid(*node).name();
    const std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(mangled, nullptr, nullptr, nullptr), std::free);
    return name ? name.get() : mangled;
}

// Scenes are all of one class; their first layer tells them apart.
const Node* findSceneLayer() {
    const Scene* scene = Director::instance().runningScene();
    if (scene)
        for (const Node* child : scene->getChildren())
            if (dynamic_cast<const Layer*>(child)) return child;
    return scene;
}

}  // namespace

AutoplayRun::AutoplayRun(Plan plan) : m_plan(plan), m_lastMove(uptime()) {
    FileUtils& files = FileUtils::instance();
    files.writeFile(FakeFighter::kModeFile, "expTrial,coinTrial");
    // The prologue asks for mode three before there is an account, which switches it off for good.
    files.writeValueMap("has_show_login.cache", {{"has_show_login", Value(1)}});
    PublisherSdk::instance().refusedLogins = 0;
    set_auto_test_login(true);
}

AutoplayRun::State AutoplayRun::watch() {
    if (m_plan == Plan::tape && !m_isTapeStarted) startTapeInTown();
    if (isDone()) return State::done;
    if (const std::string phase = describePhase(); std::exchange(m_lastPhase, phase) != phase)
        m_lastMove = uptime();
    return uptime() - m_lastMove > kPatience ? State::stuck : State::playing;
}

void AutoplayRun::startTapeInTown() {
    if (!standsInTown()) return;
    driver().tape().m_hardOn = false;
    m_isTapeStarted = driver().StartFaking("");
}

bool AutoplayRun::isDone() const {
    // A tape that somebody has stopped is not at its end.
    const StageTape& tape = driver().tape();
    const bool isOver = m_plan == Plan::game ? driver().cycle().isOver()
                                             : m_isTapeStarted && tape.m_tapeIndex == tape.m_tape.size();
    return isOver && standsInTown();
}

std::string AutoplayRun::describePhase() const {
    if (m_plan == Plan::game) {
        const GameCycle& cycle = driver().cycle();
        const Value* battles = findRecord(driver().resultLog().m_log, "result");
        return createStringFromFormat("phase %d of cycle %d, after %zu battles",
                                      static_cast<int>(cycle.m_phase), cycle.m_cycleCount + 1,
                                      battles ? battles->asList().size() : 0);
    }
    const StageTape& tape = driver().tape();
    if (tape.m_tapeIndex >= tape.m_tape.size())
        return m_isTapeStarted ? "phase after the tape" : "phase before the tape";
    const StageTape::Record& entry = tape.m_tape[tape.m_tapeIndex];
    return "phase " + entry.name + " of the tape, with " + std::to_string(entry.retries) + " retries left";
}

std::string AutoplayRun::describe() const {
    const auto& windows = ModuleUI::s_waitingStack;
    return describePhase() + "; scene " + classOf(findSceneLayer()) + "; top window " +
           classOf(windows.empty() ? nullptr : windows.back().get());
}

}  // namespace Orvanta
