#include "features/characters/lists/RoleLevelInfoUI.h"

#include "app/platform/channels/PlayerNames.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "core/audio/AudioManager.h"
#include "core/base/FindRecord.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/ChildBinder.h"
#include "engine/armature/Armature.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/ui/LoadingBar.h"
#include "record/GameRecord.h"

namespace Orvanta {
namespace {

constexpr float kFull = 100;
constexpr float kPercentPerSecond = 100;
// A shorter run is over before its sparks are.
constexpr float kShortRun = 10;

}  // namespace

void RoleLevelInfoUI::initAfterCSBLoaded() {
    OVUIProtocol::initAfterCSBLoaded();
    Label* name = nullptr;
    bindChildren(this,
                 {bind("LoadingBar", m_loadingBar), bind("levelLabel", m_levelLabel), bind("nameLabel", name),
                  bind("addExpLabel", m_addExpLabel), bind("charIcon", m_charIcon)});
    const GameRecord& record = *GameRecord::getInstance();
    m_levelUpCallback = nullptr;
    m_loadingBar->setPercent(record.getTeamLevelExpPercentage() * kFull);
    m_levelLabel->setString(localized("Lv%d", record.m_teamLevel));
    m_addExpLabel->setString("");
    name->setString(getNoname(record.getPlayerName()));
    m_charIcon->setVisible(false);
}

void RoleLevelInfoUI::onExit() {
    stopSound();
    Node::onExit();
}

void RoleLevelInfoUI::setCharacterInfo(const CharacterData*, RoleLevelNodeType) {
    const std::string* file = findRecordAt(ConfigDataManager::getInstance()->getHeadIconVec(),
                                           GameRecord::getInstance()->getPlayerHeadIconIdx());
    Sprite* head = file ? Sprite::create(*file) : nullptr;
    if (!head) return;
    head->setPosition(m_charIcon->getPosition());
    m_charIcon->getParent()->addChild(head);
}

void RoleLevelInfoUI::setAddExpLabelStr(const std::string& text) {
    m_addExpLabel->setString(text);
}

void RoleLevelInfoUI::setLevel(int level) {
    m_level = level;
    m_levelLabel->setString(localized("Lv%d", level));
}

void RoleLevelInfoUI::setPercentage(int percent) {
    m_curPercent = static_cast<float>(percent);
    m_loadingBar->setPercent(m_curPercent);
}

void RoleLevelInfoUI::levelUpToPercent(int finalPercent, int levelUps, int startPercent) {
    if (startPercent != 0) setPercentage(startPercent);
    m_finalPercent = static_cast<float>(finalPercent);
    m_targetPercent = levelUps > 0 ? kFull : m_finalPercent;
    addExprience(levelUps);
}

void RoleLevelInfoUI::addExprience(int levelUps) {
    m_levelUpsLeft = levelUps;
    schedule([this](float dt) { updateExp(dt); }, 0, "updateExp");
}

void RoleLevelInfoUI::updateExp(float dt) {
    if (!m_isUpdateExp) return stopSound();
    if (!m_soundId) startSound();
    if (m_curPercent > m_targetPercent)
        reachTarget();
    else
        m_loadingBar->setPercent(m_curPercent);
    m_curPercent += dt * kPercentPerSecond;
}

void RoleLevelInfoUI::startSound() {
    m_soundId = AudioManager::getInstance()->playSoundEffectOnceLoop("charExpChange", true);
    auto* sparks = getChild<Armature>("levelUpArm");
    if (sparks && m_targetPercent > kShortRun) sparks->getAnimation()->playWithIndex(0, -1, 0);
}

void RoleLevelInfoUI::stopSound() {
    if (m_soundId) AudioManager::getInstance()->stopSoundByID(*m_soundId);
    m_soundId.reset();
}

void RoleLevelInfoUI::reachTarget() {
    m_curPercent = m_targetPercent;
    m_loadingBar->setPercent(m_curPercent);
    stopSound();
    // A full bar alone is no level-up: at the highest level it stays full.
    if (m_levelUpsLeft <= 0) {
        m_isUpdateExp = false;
        if (m_finishCallback) m_finishCallback();
    } else if (m_targetPercent >= kFull) {
        _showLevelUpEffect();
        if (!m_levelUpCallback) return;
        m_isUpdateExp = false;
        m_levelUpCallback(m_level);
    }
}

void RoleLevelInfoUI::_showLevelUpEffect() {
    setPercentage(0);
    m_targetPercent = --m_levelUpsLeft > 0 ? kFull : m_finalPercent;
    setLevel(m_level + 1);
}

}  // namespace Orvanta
