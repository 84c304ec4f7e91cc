#pragma once

#include <string>
#include <vector>

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/StateEnableModuleUI.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Orvanta {

// Tabs of the hub, by the names of their buttons.
inline const std::string PVE_TOWER_TAG = "towerBtn";
inline const std::string PVE_LILIAN_TAG = "lilianBtn";
inline const std::string PVE_BOSS_TAB = "bossBtn";
inline const std::string PVE_XUANSHANG_TAG = "xuanshangBtn";
inline const std::string PVE_LIEZHUAN_TAB = "liezhuanBtn";
inline const std::string PVE_LUNJIAN_TAB = "lunjianBtn";

// The hub of the special modes against monsters. A tab's window is made when it is first chosen, and then
// kept.
class PveMainScene : public StateEnableModuleUI, public GuideHelper {
public:
    // A lock guards only the tab's button, not this way in.
    static void jumpToThisScene(const std::string& tabName);
    static PveMainScene* create(const std::string& tabName) { return createObject<PveMainScene>(tabName); }
    static bool isNeedRefreshWantedMap();

    using StateEnableModuleUI::init;
    bool init(const std::string& tabName);
    void enableLayerTouch() override {}
    void disableLayerTouch() override {}

    void switchTab(const std::string& tabName);
    void switchTab(int index);
    void onTabBtnClicked(int index);
    void onCloseBtnClicked();
    // What they show is old.
    void followRecord();

private:
    struct Tab {
        Button* button = nullptr;
        Node* window = nullptr;
    };

    static bool _isFuncIsUnlock(const std::string& tabName, int& level);
    void addEmptyTab(Node& layout);
    void markLocks();
    // -1 for none.
    int findOpenTab() const;
    void markChosen(Node& button);
    void _showBtnSelLight(const Node& button);
    void stayOnOpenTab();
    void showTabAfter(void (*fetch)(const std::function<void(bool)>&), int index);
    void showTab(int index);
    Node* createTab(const std::string& tabName);

    std::vector<Tab> m_tabs;
    Node* m_light = nullptr;
    // Has a way out for as long as no tab could be filled.
    Node* m_empty = nullptr;
    Label* m_failure = nullptr;
    bool m_isWantedSeen = false;
};

}  // namespace Orvanta
