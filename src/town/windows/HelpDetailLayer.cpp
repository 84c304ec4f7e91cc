/*
 * Shows a help text, given directly or read by file path, in the long-text window.
 */
#include "town/windows/HelpDetailLayer.h"

#include "engine/ui/ScrollView.h"
#include "server/downloads/OnlineFileCache.h"

namespace Orvanta {

HelpDetailLayer* HelpDetailLayer::presentByFile(const std::string& path) {
    return persent(OnlineFileCache::getInstance()->getFileData(path, true));
}

bool HelpDetailLayer::init() {
    if (!initWithText("UI/BulletinUI/HelpDetailLayer.csb", "closeBtn")) return false;
    m_scrollView->setSwallowTouches(true);
    swallowAllTouchEvent([this] { closeIfOnTop(); });
    return true;
}

// The inner area is at least as tall as the view: with a view of 600, a text of 200 gives 600.
void HelpDetailLayer::loadText(const std::string& text) {
    setScrollHeight(std::max(m_scrollView->getContentSize().height, setText(text)));
}

}  // namespace Orvanta
