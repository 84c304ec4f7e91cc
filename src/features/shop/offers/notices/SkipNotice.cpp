#include "features/shop/offers/notices/SkipNotice.h"

#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"

namespace Orvanta {

bool SkipNotice::initNotice(const std::string& layout, std::vector<ChildBinding> buttons) {
    buttons.push_back(onTap("closeBtn", [this] { closeIfOnTop(); }));
    buttons.push_back(bind("Text", m_text));
    buttons.push_back(bindOptional("tip-richlabel", m_tipLabel));
    return initWithLayout(layout, buttons);
}

void SkipNotice::closeThen(const std::function<void()>& action) {
    if (!isOnTop()) return;
    const RefPtr<SkipNotice> held(this);
    closeWindow();
    if (action) action();
}

void SkipNotice::showTip(const std::string& key, int reached, int needed) {
    if (!m_tipLabel) return;
    m_tipLabel->setString(localized(key, reached, needed));
}

}  // namespace Orvanta
