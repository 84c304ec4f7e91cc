#pragma once

#include <functional>
#include <memory>
#include <string>

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/StateEnableModuleUI.h"
#include "engine/events/KeyCode.h"
#include "features/guild/IGuildObserver.h"
#include "town/hub/ButtonRig.h"

namespace Orvanta {

class OldMenuCharacters;
class OldMenuGifts;
class OldMenuUnlocks;

// The main menu from before there was a town. Only its way to the town is still in use.
class MainSceneNew : public StateEnableModuleUI, public GuideHelper, public IGuildObserver {
public:
    enum class UnlockType : int { Policy = 0, Gacha = 1, Forge = 2, Achievement = 3 };

    // To the town.
    static void jumpToThisScene();

    static Scene* createScene();
    static MainSceneNew* create() { return createObject<MainSceneNew>(); }
    // To this menu; their windows are gone.
    static void jumpToThisSceneAndShowEquipUI();
    static void jumpToThisSceneAndShowPolicyUI() { jumpToThisSceneAndShowEquipUI(); }
    static void jumpToThisSceneAndShowDhammaUI() { jumpToThisSceneAndShowEquipUI(); }
    // Most buttons hide until the tutorial has come far enough.
    static bool _isLockOtherFunc();

    static void showPolicyLayer();
    static void showSignInLayer();
    static void showActivityLayer();
    static void showGatyaLayer();
    static void showMailLayer();
    static void showRandomShopLayer();
    static void showGuildLayer();

    MainSceneNew();
    ~MainSceneNew() override;
    bool init() override;
    void onEnter() override;
    void onExit() override;
    void update(float dt) override;
    void enableLayerTouch() override { m_isTouchEnabled = true; }
    void disableLayerTouch() override { m_isTouchEnabled = false; }
    void OBS_OnGetMyGuildInfo(bool isOk, bool isInGuild, const std::string& error) override;

    void showForgeLayer();
    void showPackLayer();
    void showAchLayer();
    void enterStageChoose(const std::function<void()>& done);
    void showFuncUnlockEffect(UnlockType type);
    void refreshEntShow();
    void _showWaitNotice() { m_waitNotice->setVisible(true); }
    void _hideWaitNotice() { m_waitNotice->setVisible(false); }

    static inline MainSceneNew* s_self = nullptr;

private:
    void createWaitNotice();
    std::vector<ButtonRig::Row> getFirstButtons();
    std::vector<ButtonRig::Row> getLaterButtons();
    void wireButtons();
    void wireArmatures();
    void addSharedNodes();
    void offerFirstCharge();
    // A window that has yet to be built gets the notice first.
    void openWhenBuilt(bool isBuilt, void (MainSceneNew::*open)());
    void askForGuild();

    Node* m_rootNode = nullptr;
    Node* m_waitNotice = nullptr;
    std::unique_ptr<ButtonRig> m_buttons;
    std::unique_ptr<OldMenuUnlocks> m_unlocks;
    std::unique_ptr<OldMenuGifts> m_gifts;
    std::unique_ptr<OldMenuCharacters> m_characters;
    bool m_isTouchEnabled = true;
    bool m_isGuildInfoPending = false;
    float m_onlineSeconds = 0;
};

}  // namespace Orvanta
