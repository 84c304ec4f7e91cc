#include "server/transport/ReplyPageAlert.h"

#include "core/windows/AlertViewUI.h"
#include "engine/director/Director.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/KeyListener.h"
#include "engine/ui/ListView.h"
#include "engine/ui/WebView.h"
#include "server/transport/ReturnCodes.h"

namespace Orvanta {
namespace {

constexpr float kAlertZOrder = 3000;
constexpr float kPageZOrder = 3001;

void closeOnBackKeys(ModuleUI* window) {
    KeyListener* listener = KeyListener::create();
    listener->onKeyReleased = [window](KeyCode key, Event*) {
        const bool isBack = key == KeyCode::escape || key == KeyCode::backspace || key == KeyCode::enter;
        if (isBack && window->isOnTop()) window->closeWindow();
    };
    Node::events().addListener(listener, window);
}

class ReplyPageAlert : public AlertViewUI {
public:
    static ReplyPageAlert* create(const AlertContent& content) {
        return createObject<ReplyPageAlert>(content);
    }
};

void showPage(const std::string& html) {
    const Size screen = Director::instance().getWinSize();
    WebView* view = WebView::create();
    view->setContentSize(screen);
    view->setPosition(screen.width / 2, screen.height / 2);
    view->setTouchEnabled(false);
    view->setScalesPageToFit(true);
    view->loadHTMLString(html);

    ModuleUI* window = ModuleUI::createDummy();
    window->addChild(view);
    window->swallowAllTouchEvent([window] { window->closeWindow(); });
    closeOnBackKeys(window);
    showWindow(window, kPageZOrder);
}

}  // namespace

// A scene may ask for several things at once, and one alert tells of them all.
void offerReplyPage(const std::string& html) {
    const auto isOffer = [](ModuleUI* window) { return dynamic_cast<ReplyPageAlert*>(window) != nullptr; };
    if (std::ranges::any_of(ModuleUI::s_waitingStack, isOffer)) return;
    auto* alert = ReplyPageAlert::create(
        {.text = ReturnCodes::getErrorCodeDesc(ReturnCodes::RET_NETFAILED), .ok = "More", .hasCancel = true});
    if (!alert) return;
    alert->getListView()->setTouchEnabled(false);
    alert->onOk([html] { showPage(html); });
    showWindow(alert, kAlertZOrder);
}

}  // namespace Orvanta
