#pragma once

#include <map>
#include <optional>
#include <string>

#include "core/windows/ModuleUI.h"
#include "features/social/profile/ProfileTitlePanel.h"

namespace engine {
class CheckBox;
class ListView;
}  // namespace engine

namespace Orvanta {

// The player's own profile: the leading character, and tabs for what the player has reached and for titles.
class ProfileLayer : public ModuleUI {
public:
    static ProfileLayer* create() { return createObject<ProfileLayer>(); }
    bool init() override;
    void onEnter() override;
    void onExit() override;
    void onReShow() override;

    // "info" or "title".
    std::string getTab() const;
    void choseTab(const std::string& name);

private:
    void showLeader();
    void addBasics();
    void initRoleTitleNode();
    void openRenaming();
    void openIconPicker();

    ListView* m_infoList = nullptr;
    Node* m_basics = nullptr;
    Node* m_titleNode = nullptr;
    std::optional<ProfileTitlePanel> m_titles;
    std::map<std::string, CheckBox*> m_tabs;
};

}  // namespace Orvanta
