/*
 * Builds and fills a window around one rich-text label inside a scroll view. The layout is bound
 * first, and only then may a text be loaded, since the label and the scroll view stay null until
 * the binding succeeds. Loading sets the text, measures the label and sizes the scrolled area from
 * that height.
 */
#include "town/windows/LongTextWindow.h"

#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/ui/ScrollView.h"

namespace Orvanta {

bool LongTextWindow::initWithText(const std::string& layoutFile, const std::string& closeButton) {
    ButtonWithLabel* ok = nullptr;
    Widget* close = nullptr;
    const bool isBuilt = initWithLayout(layoutFile, {
                                                        bind("content-scrollview", m_scrollView),
                                                        bind("content-scrollview/content-richlabel", m_label),
                                                        bindOptional("ok-bwl", ok),
                                                        bindOptional(closeButton, close),
                                                    });
    if (!isBuilt) return false;
    if (close) close->addClickEventListener([this](Ref*) { closeIfOnTop(); });
    if (ok) {
        ok->setColorType(ButtonWithLabel::ColorType::gold);
        ok->setBtnLabelString(localized("Ok"));
        bindChildren(m_rootNode, {onTap("ok-bwl", [this] { closeIfOnTop(); })});
    }
    return true;
}

void LongTextWindow::loadText(const std::string& text) {
    constexpr float kMargin = 32;
    constexpr float kShortestScrolled = 500;
    // The margin counts towards the limit: a text of 460 makes 492 and stays still, while one of
    // 468 makes exactly 500 and scrolls.
    const float height = setText(text) + kMargin;
    m_scrollView->setTouchEnabled(height >= kShortestScrolled);
    setScrollHeight(height);
}

float LongTextWindow::setText(const std::string& text) {
    m_label->setString(text);
    return m_label->getContentSize().height;
}

void LongTextWindow::setScrollHeight(float height) {
    // Positions count upwards from the bottom of the inner area, so the label goes to its full
    // height to begin at the top.
    m_label->setPositionY(height);
    m_scrollView->setInnerContainerSize({m_scrollView->getContentSize().width, height});
    m_scrollView->jumpToTop();
}

}  // namespace Orvanta
