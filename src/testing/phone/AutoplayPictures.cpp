#include "testing/phone/AutoplayPictures.h"

#include <filesystem>

#include "battle/world/model/GameWorld.h"
#include "battle/world/scene/GameFrame.h"
#include "engine/io/FileUtils.h"
#include "engine/render/ScreenCapture.h"
#include "stages/session/StageGlobalInfoManager.h"

namespace Orvanta {
namespace {

// Of the game's time, until fades and entrances are over.
constexpr float kFightMoment = 3;
constexpr float kVictoryMoment = 0.6f;
constexpr float kTownMoment = 15;

bool passes(float& seconds, float dt, float moment) {
    return std::exchange(seconds, seconds + dt) < moment && seconds >= moment;
}

}  // namespace

AutoplayPictures::AutoplayPictures(const std::string& folder)
    : m_folder(folder.empty() ? "" : std::filesystem::absolute(folder).string()) {}

void AutoplayPictures::watchBattle(float dt) {
    if (m_hasVictory) return;
    const GameFrame* battle = GameFrame::s_pCurFrame;
    const GameWorld* world = GameFrame::currentWorld();
    if (!world || !battle->isRunning()) {
        m_fightSeconds = m_victorySeconds = 0;
    } else if (battle->getIsEnd() && StageGlobalInfoManager::ensure()->getIsStageSuccess()) {
        m_hasVictory = passes(m_victorySeconds, dt, kVictoryMoment);
        if (m_hasVictory) save("victory.png");
    } else if (!world->getIsLoading() && passes(m_fightSeconds, dt, kFightMoment)) {
        save("battle.png");
    }
}

bool AutoplayPictures::finish(float dt) {
    if (m_folder.empty()) return true;
    if (passes(m_townSeconds, dt, kTownMoment)) save("town.png");
    return m_townSeconds >= kTownMoment && m_unsaved == 0;
}

void AutoplayPictures::save(const char* name) {
    if (m_folder.empty()) return;
    FileUtils::instance().createDirectory(m_folder);
    ++m_unsaved;
    captureScreen(m_folder + "/" + name, [this, name](bool isOk, const std::string&) {
        --m_unsaved;
        if (!isOk) std::fprintf(stderr, "Not saved: %s/%s\n", m_folder.c_str(), name);
    });
}

}  // namespace Orvanta
