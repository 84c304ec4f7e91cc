#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "battle/world/model/BaseWorld.h"
#include "battle/world/model/BurstSkillMode.h"

namespace Orvanta {

class GameFrame;
class GameUIWorld;
class MultiPlayWorld;
class Opponents;
class PreloadedFiles;
class SkillObject;
struct BurstSkillInfo;
struct OnlineFakePlayerMiniInfo;

// One map of a battle with everything on it. It runs the frame in its order and is the front for the small
// classes that load it, move its camera, close its limits, open its doors and play its notices.
class GameWorld : public BaseWorld {
public:
    // While loading (false, progress, 0); once at the end (true, 100, 0), with the world paused.
    using LoadCallback = std::function<void(bool finished, float progress, float extra)>;

    // Complete on return.
    static GameWorld* createByFile(const std::string& mapFile, const std::string& logicFile);
    // These load during the following calls of `update`.
    static GameWorld* createByFileAsync(const std::string& mapFile, const std::string& logicFile,
                                        const LoadCallback& loadCallback, const std::string& mapId);
    static GameUIWorld* createUIWorldByFileAsync(const std::string& mapFile, const std::string& logicFile,
                                                 const std::vector<OnlineFakePlayerMiniInfo>& fakePlayers,
                                                 const LoadCallback& loadCallback, const std::string& mapId);

    GameWorld();
    ~GameWorld() override;
    bool init() override { return true; }
    bool initByFile(const std::string& mapFile, const std::string& logicFile);
    bool initByFileAsync(const std::string& mapFile, const std::string& logicFile,
                         const LoadCallback& loadCallback, const std::string& mapId);
    // Other entities and triggers in the same scenery.
    void changeLogic(const std::string& logicFile, const LoadCallback& loadCallback,
                     const std::string& mapId);
    // Another scenery around the same entities, with a cross-fade.
    void changeEnv(const std::string& mapFile);
    bool getIsLoading() const;
    bool getIsChangingEnv() const;
    // For worlds that need more files than their map names.
    virtual void parseWorldExtend(PreloadedFiles&) {}
    bool checkFileIsInPreLoadArmChche(const std::string& file) const;
    void clearPreloadCache();
    // The player leaves the battle.
    void destorying() { m_isDestroying = true; }
    virtual bool isMultiPlayWorld() const { return false; }
    virtual MultiPlayWorld* getMultiPlayWorld() { return nullptr; }

    void update(float dt) override;
    // After the battle: skills that were cast run out.
    void updateWhenEnd(float dt);
    void onEnter() override;
    void onExit() override;
    // Shows the world in the frame's world layer; null takes it out and ends slow motion and zoom.
    void setGameFrame(GameFrame* frame);
    GameFrame* getGameFrame() const { return m_gameFrame; }

    EntityObject* getPlayer() const override;
    // Takes the place of the present player, also out of another world; null only detaches.
    void addPlayer(EntityObject* entity);
    // Another fighter of the player's side.
    void addEntity(EntityObject* entity);
    void standBySelfEnt();
    void setAllLogicVisible(bool visible);
    void setTeamPlayerEntVisible(bool visible);
    void allEnemyHide(const std::string& exceptName, bool includeBoss);
    // A double of one of the player's characters plays the player's part in a drama.
    void setMovieMainPlayerMode(const std::string& infoId);
    void cancelMovieMainPlayerMode();
    // An effect for each of the player's team, under the key prefix + its name.
    void addWorldEffect(const std::string& prefix, int effectId);
    void removeWorldEffect(const std::string& key);
    bool getIsInBossFight() const { return m_isInBossFight; }
    void setIsInBossFight(bool isInFight) { m_isInBossFight = isInFight; }

    // It is first updated in the next frame.
    void addSkillObj(SkillObject* skill);
    const RefVector<SkillObject>& getSkillObjects() const;
    const RefVector<SkillObject>& getNewSkillObjects() const;
    void breakAllSkillObj();

    void addTimer(int id, float interval, int count, float delay, const std::string& scriptName);
    void removeTimer(int id);

    // After a notice of `noticeTime` seconds; the limit's enemies count from `enterDelay` on.
    void enterMapLimitState(float minPos, float maxPos, float enterDelay, float noticeTime);
    void exitMapLimitState();
    void showBlockNotice(const std::function<void()>& done, float noticeTime);
    // From the player to the nearest enemy that holds the limit; the largest float when there is none.
    float getInLimitEntMinDis() const;
    void setInLimitEntMinDis(float distance);
    void addEntityByGroupId(const std::string& groupId);
    void addEntityByGroupIdDelay(const std::string& groupId, float delay);
    Opponents& opponents() const;
    // Holds an enemy back for its wave; it then comes without waiting to be activated.
    void addWaitePreDieEnemyParam(AddEntityParam& param);
    void addCurrentQueueToFight(bool throughSpawnQueue);
    // Up to the first wave that somebody can be beaten in.
    void sendNextWave(bool throughSpawnQueue);
    bool hasMoreWaitEnemy() const;
    // The waves ever opened.
    int getWaitPreDieEnemyQueueSize() const;
    void setWaitPreDieEnemyQueueSize(int size);
    void unlockDoor(const std::string& doorName);
    // But for those that the player has come out of.
    std::vector<float> getDoorPosXVec() const override;
    // The doors' keepers are dead and the doors may be passed.
    bool getIsDoorLimitCleared() const;

    // Pauses don't nest: one resume undoes them all. Without the flag the player alone goes on.
    void pauseGame(bool keepPlayerPaused);
    void resumeGame(bool = true);
    void pauseLogic(bool pausePlayers, bool settle, bool keepAction);
    void resumeLogic();
    void pauseRender();
    void resumeRender();
    void pauseWeather();
    void resumeWeather();
    void setLogicUpdateTimeScale(float scale);
    void setLogicEntUpdateTimeScale(const std::string& name, float scale);
    void setRenderUpdateTimeScale(float scale);
    // For good when the duration is 0.
    void setAllUpdateTimeScaleWithTime(float duration, float scale);
    // Slows the game's clock and zooms on a point; the times are real seconds.
    void enterSlowMotionState(float slowTime, float resumeTime, float scale, float timeScale, float x,
                              float y);

    void enterBurstMode(const BurstSkillInfo& info, EntityObject* caster);
    BurstSkillMode getCurBurstSkillMode() const;
    void setCurBurstSkillMode(BurstSkillMode mode);
    bool isInBurstMode() const { return getCurBurstSkillMode() != BurstSkillMode::None; }
    // The enemies that the player has touched during the burst.
    const EntitySet& getBurstTargetSet() const;

    void adjustCamHeight() override;
    void moveCameraWithDis(float dx, float dy, float shakeX = 0, float shakeY = 0);
    void setCameraToEntByName(const std::string& name);
    // `screenRatio` is a share of the screen's width; the name may be "player".
    void moveCameraToObj(const std::string& name, float screenRatio, float duration);
    void setObjToScreenPos(const std::string& name, float screenRatio);
    void resetCameraPos();
    void shakeScreen(float time, float amplitudeX, float amplitudeY, float speed);
    void scaleCameraWithNoHeroMove(float x, float y, float scale, float duration);
    void scaleResume(float duration);
    // An entity's name, "player" or "camera".
    void storeObjPos(const std::string& name);
    void restoreObjsPos();
    // Whom the camera follows in place of the player.
    std::string getCurCameraTraceName() const;
    void setCurCameraTraceName(std::string name);
    void setIsCameraFollow(bool follows);
    float getMinScreenPos() const { return m_minScreenPos; }
    void setMinScreenPos(float x) { m_minScreenPos = x; }
    float getMaxScreenPos() const { return m_maxScreenPos; }
    void setMaxScreenPos(float x) { m_maxScreenPos = x; }

    void setIsNeedShowGogogoAr(bool isNeeded);
    void showBossNotice(const std::function<void()>& done);
    // The entrance card of a special enemy; the world stands still under it.
    void showDinggeNotice(const std::function<void()>& done, const std::string& title,
                          const std::string& soundName);
    // Such entrances come one at a time.
    bool getEntShowActLocked() const { return m_entShowActLocked; }
    void setEntShowActLocked(bool isLocked) { m_entShowActLocked = isLocked; }
    void showGuidePointArm(float x, float y);
    void removeGuidePointArm();
    void playSpeedLine(float duration, float = 0);
    // Plays the movement that has the armature's name.
    void playWorldAnimation(const std::string& file, const std::string& armatureName, const std::string&,
                            float x, float y);

protected:
    // One step of the loading.
    void _updateAsync(float dt);
    void _updateEntity(float dt);

private:
    struct Parts;

    void updateFight(float dt);
    void updateAroundPlayer(float dt);
    void detachPlayer();
    // Slow motion, zoom and the entrance card reach beyond the world, and end when it goes.
    void endPresentations();

    std::unique_ptr<Parts> m_parts;
    GameFrame* m_gameFrame = nullptr;
    RefPtr<EntityObject> m_player;
    float m_minScreenPos = 0;
    float m_maxScreenPos = 400;
    bool m_entShowActLocked = false;
    bool m_isInBossFight = false;
    bool m_isDestroying = false;
};

}  // namespace Orvanta
