#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "battle/world/guide/GuideHelper.h"
#include "config/FuncUIType.h"
#include "features/guild/IGuildObserver.h"
#include "server/transport/ScreenWait.h"
#include "town/hub/UIWorldScene.h"
#include "town/navigation/TownNavigators.h"

namespace Orvanta {

class ActivityStrip;
class FunctionUnlocks;
class ButtonRig;
class TownBuildings;
class TownPanels;

// The town, from which every feature is reached. A device with enough memory keeps it while the player is
// elsewhere.
class MainTownScene : public UIWorldScene, public GuideHelper, public IGuildObserver, public TownNavigators {
public:
    static Scene* createScene();
    static MainTownScene* create() { return createObject<MainTownScene>(); }
    // The newest town, on stage or kept; or null.
    static MainTownScene* getSelf() { return s_mainTownSceneself; }
    // The same while it can host windows: on stage, or on its way there.
    static MainTownScene* getHost();
    // For a relogin: the next town is built anew.
    static void releaseSelf();

    // Each does nothing without a town.
    static void setEnableUpdate(bool enabled);
    static void refreshPlayerShow();
    static void refreshPlayerEquipShow();
    static void refreshPlayerNameShow();

    MainTownScene();
    ~MainTownScene() override;
    bool init() override;
    void onEnter() override;
    void onExit() override;
    void update(float dt) override;
    void enableLayerTouch() override { m_areButtonsEnabled = true; }
    void disableLayerTouch() override { m_areButtonsEnabled = false; }
    void reInit() override;
    void followRecord();
    void checkFuncUnlock() override;
    void registerGuideEnv() override;
    void checkAndShowGuide() override;

    bool isEnableMainTownBtn() const;
    // Shows the waiting indicator for a moment, then opens; nothing opens when the town is left before.
    void openAfterWait(std::function<void()> open);
    // The guild's door opens when the answer has come.
    void requestGuildInfo();
    void OBS_OnGetMyGuildInfo(bool isOk, bool isInGuild, const std::string& error) override;

    void showFightHint(bool isShown);
    void _zoomRightUI(bool isOpen, bool isAnimated);
    void _zoomButtomUI(bool isOpen, bool isAnimated);
    void resetNpcPos();
    void refreshNextFuncForecast();
    void showFuncUnlockEffect(FuncUIType type);
    void showEnvFuncUnlockEffect(FuncUIType type);

    void refreshSevenDaySignUI();
    void refreshFirstCashEnterUI();
    void refreshGodEquipEnterUI();
    void refreshSuperVipBtnShow();
    void refreshActivityBtnPos();
    bool checkCanShowAcGiftBtn() const;

    // Opens the screen that a tapped push notification names.
    void check_notify();
    void checkSystemBroadcastShow();

    const std::string& getCurUseWeatherId() const { return m_weatherId; }
    void setCurUseWeatherId(const std::string& id) { m_weatherId = id; }

    static inline MainTownScene* s_mainTownSceneself = nullptr;

private:
    void buildInterface();
    void comeBack();
    void greetAfterComingBack();
    void showButton(const std::string& path, bool isShown);
    void prepareSharedNodes();
    void settleIn();
    void tickOnlineTime(float dt);
    void remindGuide(float dt);

    Node* m_rootNode = nullptr;
    std::unique_ptr<TownPanels> m_panels;
    std::unique_ptr<ButtonRig> m_buttons;
    std::unique_ptr<TownBuildings> m_buildings;
    std::unique_ptr<ActivityStrip> m_strip;
    std::unique_ptr<FunctionUnlocks> m_unlocks;
    // From its exit until it is given the next scene.
    bool m_isAway = false;
    bool m_isUpdateEnabled = true;
    bool m_areButtonsEnabled = true;
    // While the guild's answer is on its way.
    std::optional<ScreenWait> m_guildWait;
    // The record may be another player's by the time that this town goes.
    bool m_isAbandoned = false;
    float m_onlineSeconds = 0;
    std::string m_weatherId;

    static inline MainTownScene* s_keptTown = nullptr;
    static inline float s_guideReminder = 1;
};

}  // namespace Orvanta
