#pragma once

#include <string>

#include "core/windows/ModuleUI.h"

namespace engine {
class WebView;
}  // namespace engine

namespace Orvanta {

// The news of the game as a web page.
class WebViewBulletinUI : public ModuleUI {
public:
    static WebViewBulletinUI* create() { return createObject<WebViewBulletinUI>(); }
    bool init() override;
    void loadURL(const std::string& url);
    // What a script of the page tells the game.
    virtual void onJSCallback(const std::string& text);

private:
    WebView* m_webView = nullptr;
};

WebViewBulletinUI* showWebViewBulletinWithUrl(const std::string& url);

}  // namespace Orvanta
