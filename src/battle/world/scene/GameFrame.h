#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "battle/world/scene/StageOutcome.h"
#include "core/windows/StateEnableModuleUI.h"
#include "engine/base/RefPtr.h"
#include "engine/base/RefVector.h"

namespace Orvanta {

class BaseObject;
class BattleBoards;
class BattleDarkness;
class BattleDrops;
class BattleParty;
class BattleTalks;
class DropObj;
class EntityObject;
class GameWorld;
class HpStrip;
class MapChanger;
class ModeRules;
class MovieCover;
class OperateLayer;
class PositionHint;
class TipsContainer;
class TowerRules;
struct AddEntityParam;
struct TestForMapRoleConfig;
struct WinFailedParam;

// The battle holds its music still itself.
inline bool isLogicPauseMusic = false;

// Who has dealt and who has taken how much damage in a battle.
struct DamageTally {
    std::map<std::string, int> dealtByHostName;
    std::map<std::string, int> takenByEntityName;
};

// The layer of the battle scene: runs the world frame by frame, and is the front of all that stands around
// it. The concerns behind that front are the classes of this folder.
class GameFrame : public StateEnableModuleUI {
public:
    // Null outside a battle.
    static inline GameFrame* s_pCurFrame = nullptr;
    // These three are null outside a battle, and until the battle has them.
    static GameWorld* currentWorld() { return s_pCurFrame ? s_pCurFrame->getWorld() : nullptr; }
    static EntityObject* currentPlayer() { return s_pCurFrame ? s_pCurFrame->getPlayer() : nullptr; }
    static OperateLayer* currentControls() { return s_pCurFrame ? s_pCurFrame->getOperateLayer() : nullptr; }

    static Scene* createScene();
    static GameFrame* create();
    static void _initFirstCharEnterStage();

    GameFrame();
    ~GameFrame() override;
    bool init() override;
    void onEnter() override;
    void update(float dt) override;
    void enableLayerTouch() override {}
    void disableLayerTouch() override {}

    // Goes to a map of the current stage.
    void changeWorld(const std::string& mapId, float posX, bool playMusicAfterLoad);
    void pauseOnLogic();
    void resumeOnLogic();
    void setVisibleExceptEnv(bool visible);
    // Plays a tutorial drama on the controls, unless the tutorial is over.
    void checkAndShowGuide(const char* dramaName);

    // False until the scene has been shown for the first time.
    bool hasEntered() const { return m_hasEntered; }
    // False once the player is on the way to a hub: the frame outlives its battle a little.
    bool isOfCurrentStage() const;
    // Null before the first map.
    GameWorld* getWorld() const { return m_world; }
    // Whom the player controls; null while the first map loads.
    EntityObject* getPlayer() const { return m_player; }
    // Null while the first map loads.
    OperateLayer* getOperateLayer() const { return m_operateLayer; }
    // Holds the world's picture and nothing else: what the camera zooms.
    Layer* getWorldLayer() const { return m_worldLayer; }
    TipsContainer* getTipsContainer() const { return m_tipsContainer; }
    HpStrip* getBossHpStrip() const { return m_bossHpStrip; }
    DamageTally& getDamageTally() { return m_damageTally; }
    EntityObject* getNPCByName(const std::string& name) const;
    const std::string& getCurMapId() const;
    std::string getBehaviorLogCharInfoMsg() const;

    BattleParty& party() const { return *m_party; }
    // Null for an unknown id. The caller adds it to the world.
    EntityObject* addEntityByParam(const AddEntityParam& param);
    void changePlayer(EntityObject* entity);
    // Null for an unknown aid.
    EntityObject* summonAssistEnt(int aidInstanceId);
    EntityObject* summonAssistEntByInfoId(const std::string& aidInfoId);
    // The types are those of `EntityEnterWorldParam`.
    void createANpcForTest(float x, float y, const std::string& name, int activateType, int appearType,
                           float activatePos);
    // The map test leaves player and enemies as the map has them.
    void setPlayerForTestMap(const TestForMapRoleConfig&) {}
    void addTestEnemey() {}

    void addDropObj(DropObj* drop);
    void updateDropObj(float dt);
    const RefVector<DropObj>& getDropObjs() const;
    // Keeps the owner alive until its drop has been picked up.
    void securityLockDropCallback(DropObj* drop, BaseObject* owner);
    void securityUnLockDropCallback(DropObj* drop);

    StageOutcome& outcome() const { return *m_outcome; }
    ModeRules& modeRules() const { return *m_modeRules; }
    TowerRules& towerRules() const { return *m_towerRules; }
    void addWinFailedChecker(const WinFailedParam& param);
    void checkWinCondition(float dt);
    // `script` is the path of the stage script that plays before the result, or empty.
    void win(const std::string& script);
    void lose(const std::string& script, bool canReborn, const std::string& reason);
    void realWinLogic();
    void showNormalFailLayer(bool canReborn, const std::string& reason);
    void doStageDoneScriptCallback();
    void onStageTaskSuccess(int taskIndex, const std::string& stageName);
    bool isInCriticalTimeArrival() const;

    void dramaTalk(const std::string& speakerName, const std::string& text);
    void endDramaTalk();
    BattleTalks& talks() const { return *m_talks; }
    void addMovieCover(float seconds);
    void delMovieCover(float seconds);
    // Shows them if the fight goes on and no bars cover it.
    void restoreControls();
    void addMovieSkipBtn();
    void delMovieSkipBtn();
    void checkHasShowPosHintUI();
    void showPosHintUI(float length);
    void hidePosHintUI();
    void updatePosHintUI();

    // A duration of -1 is at once.
    void showScreenDark(bool dark, float duration);
    void showScreenDarkUnderEntityWithTime(float opacity, float duration);
    bool getIsDarkUnderEntity() const;
    BattleDarkness& darkness() const { return *m_darkness; }
    void showCenterWords(const std::string& text, int fontSize, float duration);
    void showNoticeBoard(const std::string& text, float duration);
    void hideNoticeBoard();
    void showRoundTips(int round, int total);
    void showRoundTipsDelay(int round, int total, float delay);
    void removeRoundTips();
    // With a duration of 0 it stays until it is hidden or tapped away.
    void showAlertBoard(const std::string& title, const std::string& icon, int rarity, float duration);
    void hideAlertBoard();
    void showScreenAni(const std::string& name, const std::string& movement, int dx, int dy);
    void showChoose(const std::string& title, const std::vector<std::string>& options);

    bool getIsLogicPaused() const { return m_isLogicPaused; }
    void setIsLogicPaused(bool paused) { m_isLogicPaused = paused; }
    // The outcome is known and is being shown.
    bool getIsPreEnd() const { return m_outcome->m_phase != StageOutcome::Phase::fighting; }
    void setIsPreEnd(bool value) { m_outcome->setPhase(StageOutcome::Phase::closing, value); }
    bool getIsEnd() const { return m_outcome->m_phase == StageOutcome::Phase::over; }
    void setIsEnd(bool value) { m_outcome->setPhase(StageOutcome::Phase::over, value); }
    bool getIsWinOnStandBy() const { return m_outcome->m_isWinOnStandBy; }
    void setIsWinOnStandBy(bool value) { m_outcome->m_isWinOnStandBy = value; }
    bool getIsUpdateWinListener() const { return m_outcome->m_isUpdateWinListener; }
    void setIsUpdateWinListener(bool value) { m_outcome->m_isUpdateWinListener = value; }
    bool getIsWaitDropDoneWin() const { return m_outcome->m_isWaitDropDoneWin; }
    void setIsWaitDropDoneWin(bool value) { m_outcome->m_isWaitDropDoneWin = value; }
    bool getIsDoingDropDoneWin() const { return m_outcome->m_isDoingDropDoneWin; }
    void setIsDoingDropDoneWin(bool value) { m_outcome->m_isDoingDropDoneWin = value; }
    bool getIsProtectDeadDropWin() const { return m_outcome->m_isProtectDeadDropWin; }
    void setIsProtectDeadDropWin(bool value) { m_outcome->m_isProtectDeadDropWin = value; }
    std::function<void()> getDropEndCallBack() const { return m_outcome->m_dropEndCallBack; }
    void setDropEndCallBack(const std::function<void()>& callback) {
        m_outcome->m_dropEndCallBack = callback;
    }
    bool getIsPlayStageSuccScript() const { return m_outcome->m_isPlayStageSuccScript; }
    void setIsPlayStageSuccScript(bool value) { m_outcome->m_isPlayStageSuccScript = value; }
    bool getIsDieChecked() const { return m_outcome->m_isDieChecked; }
    void setIsDieChecked(bool value) { m_outcome->m_isDieChecked = value; }
    // The world's opponents have come and are all beaten; false waits for others.
    bool getWinCheckEnemyAllDie() const;
    void setWinCheckEnemyAllDie(bool value);
    bool getIsDoingTiantiWinEff() const;
    void setIsDoingTiantiWinEff(bool value);
    // Waves passed.
    int getWaveNum() const { return m_waveNum; }
    void setWaveNum(int count) { m_waveNum = count; }
    int getCurTalkEntNumInScreen() const { return m_curTalkEntNumInScreen; }
    void setCurTalkEntNumInScreen(int count) { m_curTalkEntNumInScreen = count; }

private:
    friend class BattleParty;
    friend class MapChanger;
    friend class StageOutcome;

    void addTipsContainer();
    void addTouchLayer();
    void addBossHpStrip();
    // Made with the first player, or earlier for a tutorial or a drama.
    OperateLayer& ensureControls();
    void releaseBattleResources();
    void updateBossHpStrip();
    void updateStageTime(float dt);

    std::string m_stageName;
    RefPtr<GameWorld> m_world;
    RefPtr<EntityObject> m_player;
    Layer* m_worldLayer = nullptr;
    OperateLayer* m_operateLayer = nullptr;
    TipsContainer* m_tipsContainer = nullptr;
    HpStrip* m_bossHpStrip = nullptr;
    DamageTally m_damageTally;

    std::unique_ptr<MapChanger> m_maps;
    std::unique_ptr<BattleParty> m_party;
    std::unique_ptr<BattleDrops> m_drops;
    std::unique_ptr<StageOutcome> m_outcome;
    std::unique_ptr<ModeRules> m_modeRules;
    std::unique_ptr<TowerRules> m_towerRules;
    std::unique_ptr<BattleTalks> m_talks;
    std::unique_ptr<MovieCover> m_movieCover;
    std::unique_ptr<PositionHint> m_posHint;
    std::unique_ptr<BattleDarkness> m_darkness;
    std::unique_ptr<BattleBoards> m_boards;

    int m_waveNum = 0;
    int m_curTalkEntNumInScreen = 0;
    bool m_hasEntered = false;
    bool m_isLogicPaused = false;
};

}  // namespace Orvanta
