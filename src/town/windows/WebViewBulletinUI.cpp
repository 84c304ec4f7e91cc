/*
 * Shows a web page in a window over the game and closes it on a button, a key, a touch or a word
 * from the page's script. The web view is made in init, so an address can be loaded only after
 * that.
 */
#include "town/windows/WebViewBulletinUI.h"

#include "core/layout/ScreenHelpers.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/KeyListener.h"
#include "engine/ui/WebView.h"

namespace Orvanta {

bool WebViewBulletinUI::init() {
    constexpr float kMargin = 20;
    m_webView = WebView::create();
    m_webView->setName("page");
    m_webView->setAnchorPoint({0.5f, 0.5f});
    m_webView->setPosition(kDesignSize.width / 2, kDesignSize.height / 2);
    m_webView->setContentSize({phoneSize.width - kMargin, phoneSize.height - kMargin});
    m_webView->setScalesPageToFit(true);
    m_webView->setScriptHandler([this](const std::string& text) { onJSCallback(text); });
    addChild(m_webView);
    Widget* close = nullptr;
    // The button is optional: a layout without it leaves `close` null and the window still opens.
    if (!initWithLayout("UI/BulletinUI/BulletinLayer.csb", {bindOptional("close-btn", close)})) return false;
    if (close) close->addClickEventListener([](Ref*) { popWindow(); });
    swallowAllTouchEvent([this] { closeIfOnTop(); });

    KeyListener* keys = KeyListener::create();
    // Listens to the release, not the press, of the key.
    keys->onKeyReleased = [](KeyCode key, Event*) {
        if (key == KeyCode::escape || key == KeyCode::backspace || key == KeyCode::enter) popWindow();
    };
    events().addListener(keys, this);
    setAllGlobalZOrder(3001);
    return true;
}

void WebViewBulletinUI::loadURL(const std::string& url) {
    m_webView->loadURL(url);
}

// The page may send the word with or without the leading "#"; other texts are ignored.
void WebViewBulletinUI::onJSCallback(const std::string& text) {
    if (text == "id_close" || text == "#id_close") closeIfOnTop();
}

WebViewBulletinUI* showWebViewBulletinWithUrl(const std::string& url) {
    WebViewBulletinUI* window = WebViewBulletinUI::create();
    // A window that could not be made skips the loading, and the caller gets null.
    if (window) window->loadURL(url);
    ModuleUI::addModuleUI(window);
    return window;
}

}  // namespace Orvanta
