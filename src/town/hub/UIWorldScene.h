#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/windows/StateEnableModuleUI.h"
#include "record/types/OnlineFakePlayerInfo.h"

namespace engine {
class Button;
}

namespace Orvanta {

class EntityObject;
class GameUIWorld;
class HubCamera;
class HubProfileOpener;

// Base of every hub: a world to stroll through, behind the windows.
class UIWorldScene : public StateEnableModuleUI {
public:
    // The way back to the town.
    static void enterUIWorldScene(bool restartsMusic);
    // The next hub starts its music anew.
    static void setReloadBgMusic() { s_shouldReloadBgMusic = true; }
    // Of the town's world; they do nothing without one.
    static void moveCamera(float dx);
    static void moveCameraTo(float x);
    // On one of the stages that the server has named for this key.
    static void showTeamRaidPreFightUI(const std::string& key);
    static void showOnlineProfile(const OnlineFakePlayerInfo& player);
    // Unless there is music already.
    static void playHubMusic();

    UIWorldScene();
    ~UIWorldScene() override;
    bool init() override;
    void onEnter() override;
    void onExit() override;
    void update(float dt) override;
    void enableLayerTouch() override {}
    void disableLayerTouch() override {}

    // The world loads behind the loading screen; figures, unlocks and guides come when that has gone.
    void changeWorld(const std::string& mapId);
    void createSelfPlayer();
    virtual void createOfflinePlayerOld();
    virtual void createOfflinePlayer();
    virtual void createOllinePlayerInfos();
    virtual void checkFuncUnlock() {}
    virtual void registerGuideEnv() {}
    virtual void checkAndShowGuide() {}

    GameUIWorld* getWorld() const;
    // Holds the world's picture.
    Node* getWorldLayer() const { return m_worldLayer; }
    // Null until the world shows.
    EntityObject* getPlayer() const;
    // Off: taps neither scroll nor walk.
    void setWorldInputEnabled(bool enabled) { m_isWorldInputEnabled = enabled; }
    bool isWorldInputEnabled() const { return m_isWorldInputEnabled; }
    // Walks the player to the middle of the screen.
    void _updatePlayerPos();
    void stopPlayer();

    static inline bool s_shouldReloadBgMusic = false;
    // Owned by its town.
    static inline GameUIWorld* s_pCacheUIWorld = nullptr;

protected:
    // It is updated from now on, and windows open above it.
    void hostWindows();
    // In the upper right corner, under the dark mask of every window.
    Button* addCloseButton(const std::string& name, const std::function<void()>& leave);
    void checkUnlocksAndGuides();
    void placePlayer(float x, const Color3B& titleColor);

private:
    void onWorldLoaded(const std::string& mapId);
    void showWorld(const std::string& mapId);
    void releaseWorld();

    Node* m_worldLayer = nullptr;
    RefPtr<GameUIWorld> m_world;
    RefPtr<EntityObject> m_player;
    bool m_isWorldInputEnabled = true;
    std::vector<OnlineFakePlayerMiniInfo> m_fakePlayers;
    std::unique_ptr<HubCamera> m_camera;
    std::unique_ptr<HubProfileOpener> m_profiles;
};

}  // namespace Orvanta
