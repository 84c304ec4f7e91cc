#include "testing/phone/AutoplayApplication.h"

#include "app/start/GameApplication.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"

namespace Orvanta {

using State = AutoplayRun::State;

AutoplayApplication::AutoplayApplication(AutoplayRun::Plan plan, const std::string& pictureFolder)
    : m_game(std::make_unique<GameApplication>()), m_plan(plan), m_pictures(pictureFolder) {}

// The engine ends the process after this, always as a success.
AutoplayApplication::~AutoplayApplication() {
    m_game = nullptr;
    if (!m_run || m_state == State::done) return;
    std::fprintf(stderr, "Autoplay %s: %s\n", m_state == State::stuck ? "is stuck" : "was ended early",
                 m_run->describe().c_str());
    std::fflush(nullptr);
    std::_Exit(1);
}

bool AutoplayApplication::onLaunch() {
    m_run.emplace(m_plan);
    Node::scheduler().scheduleUpdate([this](float dt) { update(dt); }, this);
    return m_game->onLaunch();
}

void AutoplayApplication::update(float dt) {
    if (m_state == State::playing) m_state = m_run->watch();
    m_pictures.watchBattle(dt);
    if (m_state == State::stuck || (m_state == State::done && m_pictures.finish(dt)))
        Director::instance().end();
}

}  // namespace Orvanta
