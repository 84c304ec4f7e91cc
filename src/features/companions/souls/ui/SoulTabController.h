#pragma once

namespace Orvanta {

class SoulMainUI;

// Fills one tab of the soul window. It is made when the tab is first shown, and lives as long as the window.
class SoulTabController {
public:
    SoulTabController(SoulMainUI& window, Node& content) : m_window(window), m_content(content) {}
    virtual ~SoulTabController() = default;

    // Finds the tab's widgets, once.
    virtual void onStartup() = 0;
    virtual void onChangeSoul() {}
    virtual void refreshUI() = 0;
    // What the window shows beside the tab.
    virtual bool needHeadList() const { return true; }
    virtual bool needMainIcon() const { return true; }
    virtual bool needHelpDetail() const { return true; }
    virtual void onHelpDetailClicked() {}
    // After a summon.
    virtual void onLightChanged() {}
    virtual void update(float) {}

    int getCurSoulId() const;

protected:
    SoulMainUI& m_window;
    Node& m_content;
};

}  // namespace Orvanta
