/*
 * Shows the buttons that end a won stage and carries out the chosen way off the screen. The
 * constructor hides them and keeps the win; `offer` then sends the report and fades them in on its
 * answer. A tap goes through `leave` into the same report, which by then has its answer and runs
 * the chosen way at once. Both ways finish the tutorial step, if there is one, before the scene
 * changes.
 */
#include "battle/ui/results/WinExits.h"

#include "app/platform/services/ShareMgr.h"
#include "battle/ui/BattleExits.h"
#include "battle/world/guide/GuideHelper.h"
#include "config/LocaleManager.h"
#include "core/audio/AudioManager.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/NodeHelpers.h"
#include "core/widgets/ButtonWithLabel.h"

namespace Orvanta {

WinExits::WinExits(Node& screen, Node& panel, WinReport report, GuideHelper* guide)
    : m_screen(screen), m_report(std::move(report)), m_guide(guide) {
    bindChildren(&panel, {
                             bind("toMapBtn", m_toMapButton),
                             bind("toMainBtn", m_toMainButton),
                             bind("shareBtn", m_shareButton),
                             onTap("toMapBtn", [this] { onWinExitBtnClicked(); }),
                             onTap("toMainBtn", [this] { onToMainBtnClicked(); }),
                             onTap("shareBtn", [] { ShareMgr::getInstance()->shareStage(); }),
                         });
    m_toMapButton->setColorType(ButtonWithLabel::ColorType::gold);
    m_shareButton->setColorType(ButtonWithLabel::ColorType::green);
    m_toMapButton->setBtnLabelString(localized("Continue"));
    m_toMainButton->setBtnLabelString(localized("MainScene"));
    m_shareButton->setBtnLabelString(localized("Share"));
    for (Node* button : {m_toMapButton, m_toMainButton, m_shareButton}) button->setVisible(false);
    // The win is kept here, before `offer` or a tap can start the upload.
    m_report.keep();
    if (!guide) return;
    guide->registerNodeToGuideMap(m_toMapButton, "guide_winAgain", "winAgain");
    guide->registerNodeToGuideMap(m_toMainButton, "guide_winBack", "winBack");
}

void WinExits::offer(const std::function<void()>& shown) {
    // The report holds a single next step, so showing the buttons now would replace the exit that
    // is already waiting for the answer.
    if (m_isLeaving) return;
    m_report._uploadDataToServer(m_screen, [this, shown] {
        show();
        shown();
    });
}

void WinExits::show() {
    constexpr float kFadeTime = 0.2f;
    showFadingIn(*m_toMapButton, kFadeTime);
    showFadingIn(*m_toMainButton, kFadeTime);
    // Where sharing is not enabled, the button stays hidden as the constructor left it.
    if (ShareMgr::isEnabled()) showFadingIn(*m_shareButton, kFadeTime);
}

void WinExits::onWinExitBtnClicked() {
    leave(&WinExits::_doWinToMap);
}

void WinExits::onToMainBtnClicked() {
    leave(&WinExits::_doWinToMain);
}

// The first call sets the flag and goes on; later ones do nothing, so two quick taps cannot start
// two exits. Nothing here clears the flag again.
void WinExits::leave(void (WinExits::*way)()) {
    if (!std::exchange(m_isLeaving, true))
        m_report._uploadDataToServer(m_screen, [this, way] { (this->*way)(); });
}

void WinExits::_doWinToMap() {
    if (m_guide) m_guide->finishGuideStep();
    leaveWonStage(m_screen);
}

void WinExits::_doWinToMain() {
    silenceBattle();
    AudioManager::getInstance()->stopBgSound();
    if (m_guide) m_guide->finishGuideStep();
    goTo(BattleExit::town);
}

void leaveWonStage(Node& screen) {
    // The battle is closed inside the callback, and before the move to the map.
    leaveBehindLoadingScreen(screen, [] {
        closeBattle();
        goToMapAfterResult();
    });
}

}  // namespace Orvanta
