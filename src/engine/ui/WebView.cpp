/*
 * Stands in for a web page with a grey panel and a centred notice; addresses and HTML are stored
 * but not loaded.
 */
#include "engine/ui/WebView.h"

#include "engine/render/PlainPanel.h"
#include "engine/text/Label.h"

namespace engine {

WebView::WebView() : m_notice(Label::createWithSystemFont("unavailable", "", 24)) {
    setAnchorPoint({0.5f, 0.5f});
    addProtectedChild(m_notice);
}

void WebView::postScriptMessage(const std::string& text) {
    const RefPtr<WebView> held(this);
    // The handler is copied and the view held, so the handler may replace itself or release the
    // view.
    if (const auto handler = m_scriptHandler) handler(text);
}

void WebView::setContentSize(const Size& size) {
    Widget::setContentSize(size);
    m_notice->setPosition(size.width / 2, size.height / 2);
}

void WebView::draw(Renderer& renderer) {
    drawPlainPanel(renderer, *this, Color4B(60, 60, 60));
}

}  // namespace engine
