/*
 * Turns a press of escape, backspace or enter into leaving the game. A plugin with an exit screen
 * of its own takes over after an upload; otherwise the player is asked first, and a yes saves and
 * uploads before the game closes. Dramas, running requests and waiting windows can hold this back.
 */
#include "app/BackKey.h"

#include "app/platform/channels/ThirdPlugin.h"
#include "app/platform/java/AndroidHelpers.h"
#include "battle/world/drama/DramaManager.h"
#include "config/LocaleManager.h"
#include "core/windows/AlertViewUI.h"
#include "core/windows/PopupZOrder.h"
#include "record/GameRecord.h"
#include "server/ServerSession.h"
#include "server/transport/WebServerWaitUI.h"

namespace Orvanta {
namespace {

bool isBackKey(KeyCode key) {
    return key == KeyCode::escape || key == KeyCode::backspace || key == KeyCode::enter;
}

void askToQuit() {
    AlertViewUI* question =
        AlertViewUI::create({.text = localized("id_quitGame"), .fontSize = 35, .hasCancel = true});
    if (!question) return;
    question->onOk([] {
        GameRecord::getInstance()->save();
        // exitApp is handed over, not called: leaving is up to the upload.
        serverSession().uploadBeforeQuit(exitApp);
    });
    showWindow(question, kPopupZOrder);
}

}  // namespace

bool processBackKeyToExit(KeyCode key, bool isFromGlobalListener) {
    if (!isFromGlobalListener) return true;
    ThirdPlugin* plugin = ThirdPlugin::getInstance();
    if (DramaManager::getGlobalDramaManager()->isDramaPlaying()) return false;
    // Running requests hold back only the game's own question, not the plugin's exit.
    if (!plugin->hasExitUI() && WebServerWaitUI::getUI()->getRequestCount() > 0) return false;
    if (!isBackKey(key)) return false;
    if (plugin->hasExitUI()) {
        serverSession().uploadBeforeQuit([] { ThirdPlugin::getInstance()->exitApp(); });
        return true;
    }
    if (!ModuleUI::s_waitingStack.empty()) return false;
    askToQuit();
    return true;
}

}  // namespace Orvanta
