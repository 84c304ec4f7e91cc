#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/base/LockClick.h"
#include "core/windows/StateEnableModuleUI.h"
#include "features/guild/GuildScene.h"

namespace Orvanta {

struct FortData;

// The map of the forts that guilds fight for.
class FortMainScene : public ObservesGuild<StateEnableModuleUI>, public GuideHelper {
public:
    static void jumpToThisScene();
    static Scene* createScene();
    static FortMainScene* create() { return createObject<FortMainScene>(); }
    // Tells the player why not.
    static bool checkCanEnterFort();
    ~FortMainScene() override;

    bool init() override;
    void enableLayerTouch() override {}
    void disableLayerTouch() override {}
    void OBS_OnKicked() override { GuildScene::returnToTown(); }
    void OBS_OnGetMyGuildInfo(bool isOk, bool isInGuild, Text error) override;
    void askForInfo();
    void refreshFortCityNode();

    // Null while there is none.
    static inline FortMainScene* s_self = nullptr;

private:
    void onModuleInfo();
    void showCity(Node& city, int index, const FortData& fort);
    void enterFort(int index, const FortData& fort);
    void returnToGuild();

    Node* m_rootNode = nullptr;
    LockClick m_enterLock;
};

}  // namespace Orvanta
