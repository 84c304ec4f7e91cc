/*
 * Shows a message as an exit alert, as an alert with one button or as a passing notice.
 * showCommonAlert chooses among them; showAlert and showNotice only preset its flag. Notices go on
 * to showNoBlockNotice, which shortens the text and drops it if it repeats the last one.
 */
#include "core/windows/CommonAlerts.h"

#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/windows/AlertViewUI.h"
#include "core/windows/ExitAlert.h"
#include "core/windows/UnseenNotices.h"
#include "engine/director/Director.h"
#include "engine/render/Sprite.h"
#include "server/transport/ReturnCodes.h"

namespace Orvanta {
namespace {

constexpr float kAlertZOrder = 3000;
constexpr std::size_t kLongestNotice = 2048;
constexpr std::size_t kShortenedNotice = 512;
constexpr float kNoticeSeconds = 2;

std::string shorten(const std::string& text) {
    if (text.size() <= kLongestNotice) return text;
    // The text is longer than 2048 bytes here, so this index exists. If a three-byte UTF-8 letter
    // starts at 510, the loop steps back from 512 to 510 and the letter is left out whole.
    std::size_t end = kShortenedNotice;
    while (end > 0 && (text[end] & 0xC0) == 0x80) --end;  // not inside a letter
    return text.substr(0, end);
}

// The same text again while it still stands there.
bool isRepeated(const std::string& text) {
    static std::string s_lastText;
    static double s_lastTime = 0;
    // A repeat does not renew the time: after a notice at 10 s the same text is dropped at 11.5 s
    // and shown again at 12 s. Only the last text is kept, so another one in between lets it
    // through.
    if (text == s_lastText && uptime() - s_lastTime < kNoticeSeconds) return true;
    s_lastText = text;
    s_lastTime = uptime();
    return false;
}

Node* createNotice(const std::string& text) {
    Node* notice = Node::create();
    if (Sprite* picture = Sprite::create("UI/Common/Juneits.png")) notice->addChild(picture);
    OrvantaRichLabel* label = TTFLabelHelper::createRichLabel(text, 28, 1000);
    label->setDefaultOutLineColor({0, 0, 0});
    label->setDefaultOutLineSize(2);
    label->setDefaultFontColor({255, 255, 255});
    label->refresh();
    notice->addChild(label);
    return notice;
}

}  // namespace

AlertViewUI* showCommonAlert(const std::string& title, const std::string& text,
                             const std::function<void()>& onOk, bool isAlert) {
    // Tested before the flag, so this code opens a window even when a notice was asked for.
    if (text == ReturnCodes::RET_REPEAT_LOGIN)
        return showWindow(ExitAlert::create(title, "repeat login", onOk), kAlertZOrder);
    if (!isAlert) {
        showNoBlockNotice(text);
        // A notice has no button, so onOk is not used and the caller gets null.
        return nullptr;
    }
    AlertViewUI* alert = AlertViewUI::create({.title = title, .text = text});
    if (alert) alert->onOk(onOk);
    return showWindow(alert, kAlertZOrder);
}

void showAlert(const std::string& text) {
    showCommonAlert("", text, nullptr, true);
}

void showNotice(const std::string& text) {
    showCommonAlert("", text, nullptr, false);
}

void showNoBlockNotice(const std::string& text) {
    const std::string shown = shorten(text);
    // The drop test comes first, so a notice that was dropped is not remembered as the last one
    // shown.
    if (UnseenNotices::areDropped() || isRepeated(shown)) return;
    Node* notice = createNotice(shown);
    notice->setAllGlobalZOrder(kAlertZOrder);
    const Size screen = Director::instance().getWinSize();
    notice->setPosition(screen.width / 2, screen.height / 2);
    ModuleUI::showStaticNoticeNode(notice, kNoticeSeconds);
}

}  // namespace Orvanta
