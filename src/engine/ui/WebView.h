#pragma once

#include <functional>
#include <string>

#include "engine/ui/Widget.h"

namespace engine {

class Label;

// Keeps what it was given and draws an "unavailable" panel. A real one must run HTML text with scripts and
// file access off: it shows raw replies received over plain HTTP.
class WebView : public Widget {
public:
    static WebView* create() { return createObject<WebView>(); }
    WebView();

    void loadURL(const std::string& url) { m_url = url; }
    void loadHTMLString(const std::string& html) { m_html = html; }
    const std::string& getURL() const { return m_url; }
    const std::string& getHTML() const { return m_html; }
    void setScalesPageToFit(bool fit) { m_scalesPageToFit = fit; }
    bool isScalesPageToFit() const { return m_scalesPageToFit; }

    void setScriptHandler(std::function<void(const std::string&)> handler) {
        m_scriptHandler = std::move(handler);
    }
    // What a script of the page would send.
    void postScriptMessage(const std::string& text);

    void setContentSize(const Size& size) override;
    void draw(Renderer& renderer) override;

private:
    std::string m_url;
    std::string m_html;
    std::function<void(const std::string&)> m_scriptHandler;
    Label* m_notice;
    bool m_scalesPageToFit = false;
};

}  // namespace engine
