/*
 * Plays sounds through AudioEngine and keeps, by id, what a running sound needs: the channel it
 * fills, its place under its file's limit, and whether it defies a pause or stays held. Every play
 * goes through playSoundFile, whose finish callback strikes the id from those records. One switch
 * gates music and another effects, and most methods ask theirs first, so the order matters where a
 * switch is flipped. Pausing and resuming act on the whole engine, music included, and the
 * exceptions are put right afterwards.
 */
#include "core/audio/AudioManager.h"

#include "core/files/ResourceFiles.h"
#include "core/layout/ScreenHelpers.h"
#include "engine/audio/AudioEngine.h"
#include "engine/director/Director.h"

namespace Orvanta {
namespace {

// Counted per file path, not per name or id.
constexpr int kMostPlaysOfAFile = 3;

AudioEngine& audio() {
    return AudioEngine::instance();
}

}  // namespace

// The name comes by value because resumeAllEffect passes m_backgroundName itself, which
// stopBgSound clears before it is stored again. With music off the choice is still remembered, so
// replayBgSound can start it later. A paused track does not count as playing and starts afresh.
void AudioManager::playBgSound(std::string name, bool fromUiFolder, bool loop) {
    if (name == m_backgroundName && getBgSoundIsPlaying()) return;
    stopBgSound();
    m_backgroundName = std::move(name);
    m_isBackgroundFromUI = fromUiFolder;
    m_isBackgroundLoop = loop;
    replayBgSound();
}

void AudioManager::stopBgSound() {
    stop(m_backgroundId);
    m_backgroundName.clear();
}

void AudioManager::replayBgSound() {
    stop(m_backgroundId);
    if (!m_isBgEnable || m_backgroundName.empty()) return;
    m_backgroundId =
        playSoundFile(fullFileOfSoundBg(m_backgroundName, m_isBackgroundFromUI), m_isBackgroundLoop, 1);
}

void AudioManager::pauseBgSound() {
    if (m_backgroundId == kNone) return;
    // The mark lets resumeAllEffect pause the track again after the engine has resumed everything.
    m_heldIds.insert(m_backgroundId);
    audio().pause(m_backgroundId);
}

void AudioManager::resumeBgSound() {
    if (!m_isBgEnable || m_backgroundId == kNone) return;
    m_heldIds.erase(m_backgroundId);
    audio().resume(m_backgroundId);
}

bool AudioManager::getBgSoundIsPlaying() const {
    return audio().getState(m_backgroundId) == AudioEngine::State::playing;
}

void AudioManager::playPrimeBackMusic(const std::string& id, bool loop) {
    const auto found = m_stageSounds.find(id);
    // A paused track keeps its id, so it too keeps the stage's sound out.
    if (!m_isBgEnable || found == m_stageSounds.end() || m_backgroundId != kNone) return;
    // No id is left to stop here, but a name remembered while music was off must go, or
    // replayBgSound would bring that track back.
    stopBgSound();
    m_backgroundId = playSoundFile(found->second, loop, 1);
}

void AudioManager::playBossThemeMusic(const std::string& name) {
    if (m_bossThemeId != kNone) return;
    // Paused, not stopped, so that stopBossThemeMusic can let the track go on from the same place.
    pauseBgSound();
    if (m_isBgEnable) m_bossThemeId = playSoundFile(fullFileOfSoundBg(name, false), true, 1);
}

void AudioManager::stopBossThemeMusic() {
    resumeBgSound();
    stop(m_bossThemeId);
}

void AudioManager::playMusic(const std::string& path) {
    if (!m_isBgEnable) return;
    stop(m_musicId);
    m_musicId = playSoundFile(path, true, 1);
}

void AudioManager::stopMusic() {
    stop(m_musicId);
}
void AudioManager::pauseMusic() {
    audio().pause(m_musicId);
}

void AudioManager::resumeMusic() {
    if (m_isBgEnable) audio().resume(m_musicId);
}

// Needs the path from setRhythmSound beforehand; a second call starts the sound over.
void AudioManager::playRhythmSound() {
    if (!m_isBgEnable) return;
    stop(m_rhythmId);
    m_rhythmId = playSoundFile(m_rhythmSound, true, 1);
}

void AudioManager::stopRhythmSound() {
    stop(m_rhythmId);
}

int AudioManager::playSoundEffectOnce(const std::string& name, bool isUISound, float x) {
    if (!m_isEfEnable) return kNone;
    // At 0 or below, the default -1 included, the sound has no place and plays at full volume.
    return _playSoundWithMaxLimitCount(fullFileOfSoundEffect(name, isUISound),
                                       x > 0 ? getVolumeByPosX(x) : 1);
}

int AudioManager::playInGameSoundEffectOnce(const std::string& name, float x) {
    if (!m_isEfEnable) return kNone;
    return _playSoundWithMaxLimitCount(fullFileOfSoundEffect(name, false), getVolumeByPosX(x));
}

int AudioManager::playFightCommonSound(const std::string& name, float x) {
    // An empty name would still make the path "wav_sound/skill_sound/.ogg", which the later check
    // for an empty path lets through.
    if (name.empty() || !m_isEfEnable) return kNone;
    return _playSoundWithMaxLimitCount(getSkillSoundPath(name), getVolumeByPosX(x));
}

void AudioManager::playMoveableHitEffect(bool isCritical, float x) {
    playInGameSoundEffectOnce(isCritical ? "critical" : "common_hit", x);
}

void AudioManager::playBuildingHitEffect() {
    playSoundWithMaxLimitCount("building_hit", false);
}

int AudioManager::playSoundWithMaxLimitCount(const std::string& name, bool isUISound) {
    return _playSoundWithMaxLimitCount(fullFileOfSoundEffect(name, isUISound), 1);
}

int AudioManager::playSoundEffectOnceLoop(const std::string& name, bool isUISound) {
    return m_isEfEnable ? playSoundFile(fullFileOfSoundEffect(name, isUISound), true, 1) : kNone;
}

int AudioManager::playSoundEffectOnceWithNoPause(const std::string& name, bool isUISound) {
    if (!m_isEfEnable) return kNone;
    const int id = playSoundFile(fullFileOfSoundEffect(name, isUISound), false, 1);
    // pauseAllEffect wakes these ids again right after it has paused everything.
    if (id != kNone) m_unpausableIds.insert(id);
    return id;
}

void AudioManager::addSkillSound(const std::string& id, const std::string& name) {
    m_skillSounds.emplace(id, getSkillSoundPath(name));
}

int AudioManager::playDiedSound(const std::string& id) {
    const auto found = m_entitySounds.find(id);
    if (!m_isEfEnable || found == m_entitySounds.end()) return kNone;
    // Takes its file from the same map as playEntitySound but, unlike that, counts towards the
    // file's limit.
    return _playSoundWithMaxLimitCount(found->second, 1);
}

int AudioManager::playMapped(const SoundMap& sounds, const std::string& id, bool loop) {
    const auto found = sounds.find(id);
    return m_isEfEnable && found != sounds.end() ? playSoundFile(found->second, loop, 1) : kNone;
}

int AudioManager::playSoundFile(const std::string& path, bool loop, float volume,
                                const FinishCallback& callback) {
    const int id = audio().play(path, loop, volume);
    if (id != kNone) setFinishCallback(id, callback);
    return id;
}

// While three plays of a path run, a fourth returns -1 and makes no sound. A negative volume
// stands for full volume.
int AudioManager::_playSoundWithMaxLimitCount(const std::string& path, float volume) {
    const auto isSame = [&](const auto& play) { return play.second == path; };
    if (path.empty() ||
        std::count_if(m_limitedPlays.begin(), m_limitedPlays.end(), isSame) >= kMostPlaysOfAFile) {
        return kNone;
    }
    const int id = playSoundFile(path, false, volume < 0 ? 1 : volume);
    if (id != kNone) m_limitedPlays.emplace(id, path);
    return id;
}

void AudioManager::stop(int& id) {
    stopSoundByID(id);
    id = kNone;
}

void AudioManager::stopSoundByID(int id) {
    if (id == kNone) return;
    audio().stop(id);
    forget(id);
}

void AudioManager::forget(int id) {
    m_limitedPlays.erase(id);
    m_unpausableIds.erase(id);
    m_heldIds.erase(id);
}

// The track's name stays, so playBgSound or resumeAllEffect can start it again.
void AudioManager::stopAll() {
    audio().stopAll();
    m_limitedPlays.clear();
    m_unpausableIds.clear();
    m_heldIds.clear();
}

bool AudioManager::isSoundIdValid(int id) const {
    return audio().getState(id) != AudioEngine::State::error;
}
bool AudioManager::checkSoundIdIsEnd(int id) const {
    // Anything but playing counts as the end, a paused sound too.
    return audio().getState(id) != AudioEngine::State::playing;
}

void AudioManager::setFinishCallback(int id, FinishCallback callback) {
    audio().setFinishCallback(id,
                              [this, callback = std::move(callback)](int finished, const std::string& path) {
                                  // A caller's own callback is wrapped as well, so the place under
                                  // the limit is free before the caller hears of the end and
                                  // perhaps plays the same file again.
                                  forget(finished);
                                  if (callback) callback(finished, path);
                              });
}

void AudioManager::clearSoundData() {
    // Pointers, so that stop writes -1 into the members themselves.
    for (int* id : {&m_musicId, &m_rhythmId, &m_bossThemeId}) stop(*id);
    m_fightCommonSounds.clear();
    m_weatherSounds.clear();
    m_skillSounds.clear();
    m_stageSounds.clear();
    // Effects that still run play on but no longer count towards the limit.
    m_limitedPlays.clear();
}

void AudioManager::pauseAllEffect() {
    if (!m_isEfEnable) return;
    audio().pauseAll();
    for (const int id : m_unpausableIds) audio().resume(id);
}

void AudioManager::resumeAllEffect() {
    if (!m_isEfEnable) return;
    audio().resumeAll();
    // A track that plays again after resumeAll is left alone by playBgSound; one that was stopped
    // or has ended starts from its beginning.
    if (!m_backgroundName.empty() && m_isBgEnable) {
        playBgSound(m_backgroundName, m_isBackgroundFromUI, m_isBackgroundLoop);
    }
    if (!m_isBgEnable) pauseMusic();
    // Comes after resumeAll, which makes no exception for held sounds.
    for (const int id : m_heldIds) audio().pause(id);
}

void AudioManager::setBgEnable(bool isOn, bool stopNow) {
    m_isBgEnable = isOn;
    // Stops only the dramas' channel, not the scene's track.
    if (!isOn && stopNow) stopMusic();
}

void AudioManager::setEfEnable(bool isOn, bool stopNow) {
    m_isEfEnable = isOn;
    if (!isOn && stopNow) stopAll();
}

void AudioManager::Setting_enableMusic(bool isOn) {
    if (isOn) {
        // Set first, because resumeMusic and replayBgSound ask it. The drama's music goes on where
        // it was, while the scene's track starts over.
        m_isBgEnable = true;
        resumeMusic();
        replayBgSound();
    } else {
        pauseMusic();
        pauseBgSound();
        m_isBgEnable = false;
    }
    // s_keepChoice is null until it is assigned, so that must happen before a choice is made.
    s_keepChoice("music_on", isOn);
}

void AudioManager::Setting_enableEffect(bool isOn) {
    if (isOn) {
        m_isEfEnable = true;
        resumeAllEffect();
    } else {
        // Runs while the switch is still on, or it would return at once. It pauses music too, so
        // the scene's track is resumed after it.
        pauseAllEffect();
        resumeBgSound();
        m_isEfEnable = false;
    }
    s_keepChoice("sound_on", isOn);
}

void AudioManager::setBgVolume(float volume) {
    audio().setVolume(m_backgroundId, volume);
}

// Full volume within half a screen of the centre, then fading over one more screen width. With a
// width of 1000, a distance of 500 gives 1, 1000 gives 0.5, and 1500 or more gives 0.
float AudioManager::getVolumeByPosX(float x) const {
    const float width = Director::instance().getWinSize().width;
    const float distance = std::abs(x - getCameraCenterPos());
    return std::clamp(1 - (distance - width / 2) / width, 0.0f, 1.0f);
}

void AudioManager::setVolumeFadeIn(float seconds) {
    m_fadeVolume = 0;
    m_fadeRate = 1 / seconds;
}

void AudioManager::setVolumeFadeOut(float seconds) {
    m_fadeVolume = 1;
    m_fadeRate = -1 / seconds;
}

void AudioManager::update(float dt) {
    if (m_fadeRate == 0) return;
    m_fadeVolume += m_fadeRate * dt;
    if (m_fadeVolume >= 0 && m_fadeVolume <= 1) {
        setBgVolume(m_fadeVolume);
    } else {
        // The step that leaves the range from 0 to 1 ends the fade and sends no volume.
        m_fadeRate = 0;
    }
}

std::string AudioManager::getSkillSoundPath(const std::string& name) {
    return "wav_sound/skill_sound/" + name + ".ogg";
}

}  // namespace Orvanta
