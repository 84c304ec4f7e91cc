#include "app/start/GameIniter.h"

#include "app/loading/LoadingUI.h"
#include "app/platform/analytics/umengadapter.h"
#include "app/platform/channels/ThirdPlugin.h"
#include "app/platform/channels/TovixSDKApi.h"
#include "app/title/LoadingCoverScene.h"
#include "battle/world/drama/DramaManager.h"
#include "core/windows/ModuleUI.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"
#include "engine/io/FileUtils.h"
#include "features/activities/activities/ActivityMgr.h"
#include "features/social/chat/ChatMgr.h"
#include "modes/pvp/arena/PvpMainScene.h"
#include "modes/pvp/live/MultiPlayDelegate.h"
#include "player/notices/GlobalObservableCenter.h"
#include "record/RecordHelper.h"
#include "record/json/JsonParser.h"
#include "server/ServerSession.h"
#include "stages/session/StageGlobalInfoManager.h"
#include "town/hub/MainTownScene.h"
#include "town/hub/PlayTimeCounter.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {
namespace {

// The title screen prepares what follows it and must not be left now.
bool isCoverLoading() {
    const LoadingCoverScene* cover = LoadingCoverScene::getCurrent();
    if (!cover) return false;
    const CoverState state = cover->getState();
    return state == CoverState::DataLoading || state == CoverState::RecordAndConfig ||
           state == CoverState::BattleLoading || state == CoverState::TownLoading;
}

}  // namespace

GameIniter* GameIniter::getInstance() {
    static GameIniter instance;
    return &instance;
}

void GameIniter::initSDKs() {
    const std::string channel = ThirdPlugin::getInstance()->getChannelId();
    umengadapter::init(FileUtils::instance().readFile("data/analytics.key"), channel);
}

bool GameIniter::jumpToLoginSceneInGame() {
    LoadingUI* loading = LoadingUI::getInstance();
    if (loading->isRunning() || isCoverLoading()) {
        m_isJumpPending = true;
        loading->setVisible(false);
        return false;
    }
    if (!LoadingCoverScene::isInLoadingCoverScene()) return jumpToLoginSceneImp();
    // The player stands before the login already.
    m_isJumpPending = false;
    loading->setVisible(true);
    return false;
}

bool GameIniter::jumpToLoginSceneImp() {
    m_isJumpPending = false;
    resetGameState();
    m_isRelogining = true;
    Director::instance().scheduler().runOnMainThread([this] {
        m_isRelogin = true;
        LoadingUI::getInstance()->setVisible(true);
        MainTownScene::releaseSelf();
        StageGlobalInfoManager::ensure();
        LoadingCoverScene::jumpToThisScene();
        m_isRelogining = false;
    });
    return true;
}

bool GameIniter::checkAsyncJumpToLoginSceneInGame() {
    if (!m_isJumpPending) return false;
    jumpToLoginSceneInGame();
    return true;
}

bool GameIniter::checkAsyncJumpToLoginSceneInLoginScene() {
    return m_isJumpPending && jumpToLoginSceneImp();
}

bool GameIniter::relogin(const std::string& info) {
    m_reloginInfo = info;
    return jumpToLoginSceneInGame();
}

std::string GameIniter::fetchReloginInfo() {
    return std::exchange(m_reloginInfo, {});
}

bool GameIniter::isAtTitle() {
    return LoadingCoverScene::isInLoadingCoverScene();
}

void GameIniter::resetGameState() {
    // What they tell the servers as they close is still of this login.
    ModuleUI::clearAllWindow();
    ActivityMgr::getInstance()->resetOnceRecordFlag();
    stopPlayTimeCounter();
    // What no report has carried is not the server's: the next login must not add it.
    RecordHelper::deleteInstance();
    LoadingCoverScene::resetLoginState();
    NoticeManager::getInstance()->resetLoginState();
    GlobalObservableCenter::getInstance()->resetLoginState();
    ChatMgr::getInstance()->resetLoginState();
    JsonParser::resetLoginState();
    ServerSession::leaveGame();
    MultiPlayDelegate::getInstance()->resetLoginState();
    g_pvp_tmp_rank = 0;
    TovixSDKApi::getInstance()->leaveGame();
    DramaManager* dramas = DramaManager::getGlobalDramaManager();
    dramas->resetLoginState();
    dramas->stopPlayWorldDrama();
    dramas->clear();
}

}  // namespace Orvanta
