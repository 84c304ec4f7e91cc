#include "app/title/VersionUpdater.h"

#include "app/platform/java/AndroidHelpers.h"
#include "config/LocaleManager.h"
#include "core/widgets/ButtonWithLabel.h"
#include "core/windows/ConfirmNoticeLayer.h"
#include "engine/ui/Button.h"
#include "record/json/JsonReader.h"

namespace Orvanta {

VersionUpdater* VersionUpdater::getInstance() {
    static VersionUpdater instance;
    return &instance;
}

void VersionUpdater::load(const JsonValue& reply) {
    m_serverVersion = JsonReader::getInt(reply, "serverVersion", m_serverVersion);
    m_needUpdate = JsonReader::getInt(reply, "needUpdate", m_needUpdate) != 0;
    m_forceUpdate = JsonReader::getInt(reply, "forceUpdate", m_forceUpdate) != 0;
    m_updateURL = JsonReader::getString(reply, "updateURL", m_updateURL);
    m_updateNoticeText = JsonReader::getString(reply, "updateNoticeText", m_updateNoticeText);
}

bool VersionUpdater::persentUpdateViewIfNeed() {
    if (!m_needUpdate) return false;
    ConfirmNoticeLayer* notice = ConfirmNoticeLayer::create(localized(m_updateNoticeText));
    if (!notice) return false;
    notice->m_confirmBtn->setBtnLabelString(localized("id_gengxin"));
    notice->m_confirmBtn->setColorType(ButtonWithLabel::ColorType::gold);
    // The notice stays: the player may come back without the new version.
    notice->m_confirmBtn->addTouchEventListener([url = m_updateURL](Ref*, Widget::TouchEventType type) {
        if (type == Widget::TouchEventType::ended) iosOpenURL(url);
    });
    notice->m_closeBtn->setVisible(!m_forceUpdate);
    ModuleUI::addModuleUI(notice);
    return true;
}

}  // namespace Orvanta
