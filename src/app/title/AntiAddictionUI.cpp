#include "app/title/AntiAddictionUI.h"

#include "app/platform/java/AndroidHelpers.h"
#include "config/LocaleManager.h"
#include "config/tables/getWholeParam.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/widgets/ButtonWithLabel.h"
#include "record/GameRecord.h"

namespace Orvanta {
namespace {

void showTimeNotice(const char* text, const char* button, const std::function<void()>& then) {
    constexpr float kGlobalZOrder = 3000;
    AntiAddictionUI* notice = AntiAddictionUI::create();
    if (!notice) return;
    notice->setLabelString(localized(text));
    notice->setBtnString(localized(button));
    notice->m_completeFunc = then;
    showWindow(notice, kGlobalZOrder);
    GameRecord::getInstance()->setShouldCheckAddiction(false);
}

}  // namespace

bool AntiAddictionUI::init() {
    const bool isBuilt =
        initWithLayout("UI/Common/AntiAddictionNode.csb", {
                                                              bind("okBtn", m_button),
                                                              bind("noticeLabel1", m_label),
                                                              onTap("okBtn", [this] { close(); }),
                                                          });
    if (!isBuilt) return false;
    m_rootNode->setPosition(kDesignSize.width / 2, kDesignSize.height / 2);
    m_button->setColorType(ButtonWithLabel::ColorType::gold);
    m_sendDramaEvent = false;
    return true;
}

void AntiAddictionUI::setLabelString(const std::string& text) {
    m_label->setString(text);
}

void AntiAddictionUI::setBtnString(const std::string& text) {
    m_button->setBtnLabelString(text);
}

void AntiAddictionUI::close() {
    const auto complete = m_completeFunc;
    closeIfOnTop();
    if (complete) complete();
}

void checkAntiAddiction() {
    const GameRecord& record = *GameRecord::getInstance();
    const auto isNotice = [](const auto& window) { return dynamic_cast<AntiAddictionUI*>(window.get()); };
    if (std::ranges::any_of(ModuleUI::s_waitingStack, isNotice)) return;
    if (!record.getIsOpenAntiAddiction() || !record.getShouldCheckAddiction()) return;
    if (getWholeParam("switch_antiAddction", 0) == 0) return;
    const int played = record.getTotalPlayTimeOneDay();
    if (played >= getWholeParam("antiAddiction_time3", 900))
        showTimeNotice("id_antiAddicion_alert3", "Exit", exitApp);
    else if (played >= getWholeParam("antiAddiction_time2", 600))
        showTimeNotice("id_antiAddicion_alert2", "Confirm", nullptr);
    else if (played >= getWholeParam("antiAddiction_time1", 300))
        showTimeNotice("id_antiAddicion_alert1", "Confirm", nullptr);
}

}  // namespace Orvanta
