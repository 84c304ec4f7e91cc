/*
 * Fills a ready-made alert layout from an AlertContent: title, text, then buttons. The buttons get
 * touch listeners made by closing, which closes the window and then runs an action; onOk and
 * onCancel replace them with new ones. With a single button m_okBtn and m_cancelBtn are the same
 * object, so what is set last holds for both.
 */
#include "core/windows/AlertViewUI.h"

#include "app/platform/analytics/umengadapter.h"
#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"
#include "record/StringDefine.h"

namespace Orvanta {
namespace {

constexpr const char* kNoticeTitle = "tishi";
constexpr Size kTextSize{380, 190};
constexpr float kTextMiddle = 192;
constexpr float kTitleWidth = 250;
const Color4B kBlack{0, 0, 0};

Label* createTitle(const std::string& text) {
    Label* label = TTFLabelHelper::create("", 40, TextAlign::start, 0);
    TTFLabelHelper::setShrinkString(label, text, kTitleWidth);
    label->setHorizontalAlignment(TextAlign::center);
    label->setColor({255, 255, 0});
    label->enableOutline(kBlack, 2);
    return label;
}

}  // namespace

bool AlertViewUI::init(const AlertContent& content) {
    // The layout brings the list view and the nodes that the three steps below look up, so without
    // it nothing can follow.
    if (!initWithLayout("UI/Common/AlertBoxNode.csb", {bind("ListView", m_listView)})) return false;
    m_rootNode->setPosition(kDesignSize.width / 2, kDesignSize.height / 2);
    showTitle(content);
    showText(content);
    showButtons(content);
    return true;
}

void AlertViewUI::showTitle(const AlertContent& content) {
    const ChildBinder children(m_rootNode);
    // The notice's key shows the ready-made title, any other text gets a label of its own, and an
    // empty one shows neither.
    const bool isNotice = content.title == kNoticeTitle;
    children.g<Node*>("tishiTitleNode")->setVisible(isNotice);
    children.g<Node*>("titleNode")->setVisible(!content.title.empty() && !isNotice);
    if (!content.title.empty() && !isNotice)
        children.g<Node*>("titleNode/labelNode")->addChild(createTitle(content.title));

    auto* pictureNode = children.g<Node*>("titleSprNode");
    Sprite* picture = content.titlePicture.empty() ? nullptr : Sprite::create(content.titlePicture);
    // Without a file name, or when the picture can't be loaded, the node is hidden.
    pictureNode->setVisible(picture);
    if (picture) pictureNode->addChild(picture);
}

// A text that is higher than the box scrolls, others stand still.
void AlertViewUI::showText(const AlertContent& content) {
    // Switched off before the early return, so that an alert without text has no list to drag.
    m_listView->setTouchEnabled(false);
    if (content.text.empty()) return;
    m_tipsNode =
        TTFLabelHelper::createRichLabel(content.text, static_cast<float>(content.fontSize), kTextSize.width);
    m_tipsNode->setDefaultOutLineColor(kBlack);
    m_tipsNode->setDefaultOutLineSize(2);
    m_tipsNode->setDefaultFontColor({255, 255, 255});
    // Has to follow the defaults and precede the reading of the height, which must be that of the
    // finished text.
    m_tipsNode->refresh();

    // The item is never lower than the box, which centres a short text: a height of 60 gives an
    // item of 190 with the text at 95. A height of 300 gives 300 and 150, and the list scrolls.
    const float height = std::max(kTextSize.height, m_tipsNode->getContentSize().height);
    Widget* item = Widget::create();
    item->setContentSize({kTextSize.width, height});
    m_tipsNode->setPosition(kTextMiddle, height / 2);
    item->addChild(m_tipsNode);
    m_listView->pushBackCustomItem(item);
    m_listView->setTouchEnabled(height > kTextSize.height);
}

void AlertViewUI::showButtons(const AlertContent& content) {
    const ChildBinder children(m_rootNode);
    auto* left = children.g<ButtonWithLabel*>("Btn1");
    auto* middle = children.g<ButtonWithLabel*>("Btn2");
    auto* right = children.g<ButtonWithLabel*>("Btn3");
    left->setVisible(content.hasCancel);
    middle->setVisible(!content.hasCancel);
    right->setVisible(content.hasCancel);
    right->setColorType(ButtonWithLabel::ColorType::gold);

    m_okBtn = content.hasCancel ? right : middle;
    m_cancelBtn = content.hasCancel ? left : middle;
    // Cancel goes first here and in the two calls below. On a single button the OK word and action
    // then overwrite it.
    m_cancelBtn->setBtnLabelString(localized(content.cancel));
    m_okBtn->setBtnLabelString(localized(content.ok));
    onCancel(nullptr);
    onOk(nullptr);

    auto* closeBtn = children.g<Button*>("closeBtn");
    closeBtn->setVisible(content.hasClose);
    // Runs neither the OK nor the cancel action, only its own page call after closing.
    closeBtn->addTouchEventListener(
        closing([] { umengadapter::popPage(StringDefine::COMMON_CHARRECRUIT_UI); }));
}

// Not from under another window.
Widget::TouchHandler AlertViewUI::closing(std::function<void()> then) {
    return [this, then = std::move(then)](Ref*, Widget::TouchEventType type) {
        if (type != Widget::TouchEventType::ended || !isOnTop()) return;
        // Closing comes before the action, so a window that the action opens is not the one closed
        // here. An empty action just closes.
        closeWindow();
        if (then) then();
    };
}

void AlertViewUI::onOk(std::function<void()> action) {
    addOkListener(closing(std::move(action)));
}

void AlertViewUI::onCancel(std::function<void()> action) {
    addCacelListener(closing(std::move(action)));
}

// The listener replaces the one made by closing, so it has to close the window itself if it should
// go.
void AlertViewUI::addOkListener(const Widget::TouchHandler& listener) {
    m_okBtn->addTouchEventListener(listener);
}

void AlertViewUI::addCacelListener(const Widget::TouchHandler& listener) {
    m_cancelBtn->addTouchEventListener(listener);
}

// Set on the inner button as a click handler, apart from the touch listener, so the closing stays
// in force.
void AlertViewUI::addOkClickListener(const Widget::ClickHandler& listener) {
    m_okBtn->getButton()->addClickEventListener(listener);
}

void AlertViewUI::addCacelClickListener(const Widget::ClickHandler& listener) {
    m_cancelBtn->getButton()->addClickEventListener(listener);
}

}  // namespace Orvanta
