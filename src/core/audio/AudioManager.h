#pragma once

#include <functional>
#include <map>
#include <set>
#include <string>
#include <unordered_map>
#include <vector>

#include "core/base/Singleton.h"

namespace Orvanta {

// The one door to sound: the track of the scene, the boss theme over it, a channel for dramas, and effects.
// Sounds have an id; -1 is none. Main thread.
class AudioManager : public Singleton<AudioManager> {
public:
    using SoundMap = std::map<std::string, std::string>;  // id to file
    using FinishCallback = std::function<void(int id, const std::string& path)>;

    // The scene's track. The same one goes on if it is playing.
    void playBgSound(std::string name, bool fromUiFolder, bool loop);
    void stopBgSound();
    void replayBgSound();
    // Keeps it still even when everything else goes on.
    void pauseBgSound();
    void resumeBgSound();
    bool getBgSoundIsPlaying() const;
    // One of the stage's own sounds as the track, while there is no other.
    void playPrimeBackMusic(const std::string& id, bool loop);

    void playBossThemeMusic(const std::string& name);
    void stopBossThemeMusic();

    // The dramas' channel.
    void playMusic(const std::string& path);
    void stopMusic();
    void pauseMusic();
    void resumeMusic();

    void setRhythmSound(const std::string& path) { m_rhythmSound = path; }
    void playRhythmSound();
    void stopRhythmSound();

    // Effects by name; at most three of one file sound at once. With a place in the world above 0 they
    // are the softer the farther it lies from the middle of the screen.
    int playSoundEffectOnce(const std::string& name, bool isUISound, float x = -1);
    int playInGameSoundEffectOnce(const std::string& name, float x);
    int playFightCommonSound(const std::string& name, float x);
    void playMoveableHitEffect(bool isCritical, float x);
    // These two ask no switch.
    void playBuildingHitEffect();
    int playSoundWithMaxLimitCount(const std::string& name, bool isUISound);
    // Until it is stopped by its id.
    int playSoundEffectOnceLoop(const std::string& name, bool isUISound);
    // Goes on while all others pause.
    int playSoundEffectOnceWithNoPause(const std::string& name, bool isUISound);

    // Sounds by an id of the stage's data; the first file of an id stays.
    void addSkillSound(const std::string& id, const std::string& name);
    void addEntitySound(const std::string& id, const std::string& path) { m_entitySounds.emplace(id, path); }
    void addStageSound(const std::string& id, const std::string& path) { m_stageSounds.emplace(id, path); }
    void addWeatherSound(const std::string& id, const std::string& path) {
        m_weatherSounds.emplace(id, path);
    }
    int playSkillSound(const std::string& id, bool loop) { return playMapped(m_skillSounds, id, loop); }
    int playEntitySound(const std::string& id, bool loop) { return playMapped(m_entitySounds, id, loop); }
    int playStageSound(const std::string& id, bool loop) { return playMapped(m_stageSounds, id, loop); }
    int playWeatherSound(const std::string& id, bool loop) { return playMapped(m_weatherSounds, id, loop); }
    int playDiedSound(const std::string& id);
    void clearSkillSound() { m_skillSounds.clear(); }
    void clearEntitySound() { m_entitySounds.clear(); }
    void clearStageSound() { m_stageSounds.clear(); }
    void clearWeatherSound() { m_weatherSounds.clear(); }
    static void clearIDSoundMap(SoundMap& sounds) { sounds.clear(); }
    static bool isInMap(const std::string& id, const SoundMap& sounds) { return sounds.contains(id); }
    void addFightCommonEffectSound(const std::string& name) { m_fightCommonSounds.insert(name); }
    void clearFightCommonSound() { m_fightCommonSounds.clear(); }
    void addPrimeBackSound(const std::string& name) { m_primeBackSounds.push_back(name); }

    void stopSoundByID(int id);
    // Music too.
    void stopAll();
    void stopAllEf() { stopAll(); }
    bool isSoundIdValid(int id) const;
    bool checkSoundIdIsEnd(int id) const;
    void setFinishCallback(int id, FinishCallback callback);
    // At the end of a battle; the scene's track stays.
    void clearSoundData();

    // Every sound, music too.
    void pauseAllEffect();
    void resumeAllEffect();

    // For this run only.
    void setBgEnable(bool isOn, bool stopNow);
    void setEfEnable(bool isOn, bool stopNow);
    bool isBgEnable() const { return m_isBgEnable; }
    bool isEfEnable() const { return m_isEfEnable; }
    // The player's choice, which is remembered.
    void Setting_enableMusic(bool isOn);
    void Setting_enableEffect(bool isOn);
    // Keeps it under this name.
    static inline void (*s_keepChoice)(const std::string& name, bool isOn) = nullptr;

    void setBgVolume(float volume);
    float getBgVolume() const { return 1; }
    float getEfVolume() const { return 1; }
    float getVolumeByPosX(float x) const;
    // Fades of the scene's track.
    void setVolumeFadeIn(float seconds);
    void setVolumeFadeOut(float seconds);
    void update(float dt);

    static std::string getSkillSoundPath(const std::string& name);
    static std::string getAudioEffectPath(const std::string& name) { return "wav_" + name; }

private:
    static constexpr int kNone = -1;

    int playSoundFile(const std::string& path, bool loop, float volume,
                      const FinishCallback& callback = nullptr);
    int _playSoundWithMaxLimitCount(const std::string& path, float volume);
    int playMapped(const SoundMap& sounds, const std::string& id, bool loop);
    // Stops the sound and leaves -1.
    void stop(int& id);
    void forget(int id);

    bool m_isBgEnable = true;
    bool m_isEfEnable = true;

    SoundMap m_skillSounds;
    SoundMap m_entitySounds;
    SoundMap m_stageSounds;
    SoundMap m_weatherSounds;
    std::set<std::string> m_fightCommonSounds;
    std::vector<std::string> m_primeBackSounds;

    int m_backgroundId = kNone;
    std::string m_backgroundName;
    bool m_isBackgroundFromUI = false;
    bool m_isBackgroundLoop = false;
    int m_bossThemeId = kNone;
    int m_musicId = kNone;
    int m_rhythmId = kNone;
    std::string m_rhythmSound;

    std::unordered_map<int, std::string>
        m_limitedPlays;  // running sounds that count against their file's limit
    std::set<int> m_unpausableIds;
    std::set<int> m_heldIds;  // stay paused when all others go on

    // Volume per second; 0 when no fade runs.
    float m_fadeRate = 0;
    float m_fadeVolume = 0;
};

}  // namespace Orvanta
