#pragma once

#include "core/windows/ModuleUI.h"
#include "engine/ui/Widget.h"

namespace engine {
class ListView;
}

namespace Orvanta {

class ButtonWithLabel;
class OrvantaRichLabel;

// What an alert says and asks.
struct AlertContent {
    // "tishi": the ready-made title of a notice.
    std::string title;
    // May have markup.
    std::string text;
    int fontSize = 30;
    // Keys of the buttons' words.
    std::string ok = "OK";
    std::string cancel = "Cancel";
    bool hasCancel = false;
    bool hasClose = false;
    std::string titlePicture;
};

// The alert for every use: a text and one or two buttons, which close it.
class AlertViewUI : public ModuleUI {
public:
    static AlertViewUI* create(const AlertContent& content) { return createObject<AlertViewUI>(content); }
    using ModuleUI::init;
    virtual bool init(const AlertContent& content);

    // Closes the alert, then calls back.
    void onOk(std::function<void()> action);
    void onCancel(std::function<void()> action);
    // These take the place of closing. An alert with a single button has it for both.
    void addOkListener(const Widget::TouchHandler& listener);
    void addCacelListener(const Widget::TouchHandler& listener);
    // These run besides.
    void addOkClickListener(const Widget::ClickHandler& listener);
    void addCacelClickListener(const Widget::ClickHandler& listener);

    // Null without a text.
    OrvantaRichLabel* getTipsNode() const { return m_tipsNode; }
    virtual void setTipsNode(OrvantaRichLabel* label) { m_tipsNode = label; }
    ListView* getListView() const { return m_listView; }

private:
    void showTitle(const AlertContent& content);
    void showText(const AlertContent& content);
    void showButtons(const AlertContent& content);
    Widget::TouchHandler closing(std::function<void()> then);

    ListView* m_listView = nullptr;
    ButtonWithLabel* m_okBtn = nullptr;
    ButtonWithLabel* m_cancelBtn = nullptr;
    OrvantaRichLabel* m_tipsNode = nullptr;
};

}  // namespace Orvanta
