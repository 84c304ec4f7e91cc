#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "core/windows/ModuleUI.h"
#include "record/types/ServerInfo.h"

namespace engine {
class CheckBox;
class ListView;
class Widget;
}  // namespace engine

namespace Orvanta {

// The list of game servers: ten to a section, and those where the player has been.
class SelectLayer : public ModuleUI {
public:
    static SelectLayer* create() { return createObject<SelectLayer>(); }
    ~SelectLayer() override;
    bool init() override;

    void ShowMyServers();
    // 0 has the servers 1 to 10.
    void ShowServers(int section);

    std::function<void(const ServerInfo&)> m_chooseCallback;

private:
    void _initListView();
    void sortServers();
    void addSection(int section);
    void showSectionOf(CheckBox* checkbox, int section);
    void clearChoice();
    void addRow(Widget* row);
    Widget* createServerItemNode(const ServerInfo& server);

    ListView* m_serverList = nullptr;
    ListView* m_sectionList = nullptr;
    std::vector<CheckBox*> m_sectionCheckboxes;
    std::map<int, std::vector<ServerInfo>> m_sections;
    std::vector<ServerInfo> m_myServers;
    std::optional<ServerInfo> m_lastServer;
};

// None for a state that the server describes itself.
std::optional<Color3B> getServerColor(ServerStatus status);

}  // namespace Orvanta
