/*
 * Shows the alerts of a live match and brings the player back to town when it ends. The flee and
 * invitation alerts are both built by showAboveResult, which puts them above the other popups'
 * content. leaveMatchForTown also works without a battle, where it only tells the failure.
 */
#include "modes/pvp/live/LiveMatchAlerts.h"

#include "battle/ui/BattleExits.h"
#include "battle/world/scene/GameFrame.h"
#include "config/LocaleManager.h"
#include "core/windows/AlertViewUI.h"
#include "core/windows/CommonAlerts.h"
#include "core/windows/PopupZOrder.h"
#include "engine/ui/ListView.h"
#include "town/hub/callInTown.h"

namespace Orvanta {

namespace {

AlertViewUI* showAboveResult(const AlertContent& content) {
    AlertViewUI* alert = AlertViewUI::create(content);
    if (!alert) return nullptr;
    alert->getListView()->setTouchEnabled(false);
    ModuleUI::addWithoutMask(alert);
    alert->setAllGlobalZOrder(kPopupZOrder);
    return alert;
}

}  // namespace

void showFleeAlert(const std::function<void()>& onClosed) {
    if (AlertViewUI* alert = showAboveResult({.text = localized("LC_PVP_OTHER_FLEE")})) alert->onOk(onClosed);
}

ModuleUI* showInvitedAgainAlert(const std::function<void(bool)>& onAnswer) {
    AlertViewUI* alert = showAboveResult({.text = localized("LC_PVP_INVITED_AGAIN"),
                                          .ok = "LC_PVP_ACCEPT_INVITE",
                                          .cancel = "LC_PVP_REJECT",
                                          .hasCancel = true});
    if (!alert) {
        // The caller gets its answer even without an alert, and gets it before this function
        // returns.
        onAnswer(false);
        return nullptr;
    }
    alert->onOk([onAnswer] { onAnswer(true); });
    alert->onCancel([onAnswer] { onAnswer(false); });
    return alert;
}

void showMatchFailure(const std::string& textKey) {
    showAlert(localized(textKey));
}

void leaveMatchForTown(const std::string& failureKey) {
    GameFrame* battle = GameFrame::s_pCurFrame;
    // No battle means nothing to leave: a given key is told at once, an empty one does nothing.
    if (!battle) return failureKey.empty() ? void() : showMatchFailure(failureKey);

    // Neither the fight nor its loading goes on behind the cover.
    battle->setIsLogicPaused(true);
    // The key is captured by value, as the callback may run after this function has returned. The
    // alert is handed to callInTown, so that it appears in the town and not in the battle being
    // left.
    leaveBehindLoadingScreen(*battle, [failureKey] {
        silenceBattle();
        goTo(BattleExit::town);
        if (!failureKey.empty()) callInTown([failureKey] { showMatchFailure(failureKey); });
    });
}

}  // namespace Orvanta
