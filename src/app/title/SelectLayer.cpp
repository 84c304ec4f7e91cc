#include "app/title/SelectLayer.h"

#include "config/LocaleManager.h"
#include "core/audio/audio_utils.h"
#include "core/labels/OrvantaRichLabel.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/render/TextureCache.h"
#include "engine/text/TextNode.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/ListView.h"
#include "server/ServerSession.h"

namespace Orvanta {
namespace {

constexpr int kServersPerSection = 10;

// A part that has a layout file of its own, to be put into a list.
template <class T>
T* loadPart(const std::string& file, const std::string& name) {
    Node* layout = layout_loader::load(file);
    T* part = layout ? layout->getChild<T>(name) : nullptr;
    if (part) part->removeFromParent();
    return part;
}

Widget* createHeading(const std::string& text, bool isOfLastLogin) {
    Widget* row = loadPart<Widget>("CoverUI/ServerInfoItemNode.csb", "root-layout");
    if (!row) return nullptr;
    const ChildBinder children(row);
    children.g<Node*>("have-sprite")->setVisible(!isOfLastLogin);
    children.g<Node*>("lastlogin-sprite")->setVisible(isOfLastLogin);
    children.g<TextNode*>("info-label")->setString(text);
    return row;
}

std::string describeStatus(const ServerInfo& server) {
    switch (static_cast<ServerStatus>(server.state)) {
        case ServerStatus::Normal:
            return localized("ServerStatus_Normal");
        case ServerStatus::Crowded:
            return localized("ServerStatus_Crowd");
        case ServerStatus::Full:
            return localized("ServerStatus_Full");
    }
    return server.state_str;
}

}  // namespace

std::optional<Color3B> getServerColor(ServerStatus status) {
    switch (status) {
        case ServerStatus::Normal:
            return Color3B(0, 255, 0);
        case ServerStatus::Crowded:
            return Color3B(255, 255, 0);
        case ServerStatus::Full:
            return Color3B(255, 0, 0);
    }
    return std::nullopt;
}

SelectLayer::~SelectLayer() {
    removeAllChildren();
    TextureCache::instance().removeUnused();
}

bool SelectLayer::init() {
    constexpr float kSlideTime = 0.14f;
    const auto showMine = [this] {
        audio_utils::playUISound(SoundID::SD_LD_CHD_BTN);
        ShowMyServers();
    };
    const bool isBuilt = initWithLayout("CoverUI/SelectLayer.csb", {
                                                                       bind("itemListView", m_serverList),
                                                                       bind("left-listview", m_sectionList),
                                                                       onTap("my-server-btn", showMine),
                                                                   });
    if (!isBuilt) return false;
    _initListView();
    setInOutMode(InOutType::Right, kSlideTime);
    // Not by the second tap of a hasty player, while it still comes.
    swallowAllTouchEvent([this] {
        if (m_canCloseByOutTouch) popWindow();
    });
    return true;
}

void SelectLayer::_initListView() {
    sortServers();
    for (auto section = m_sections.rbegin(); section != m_sections.rend(); ++section)
        addSection(section->first);
    if (m_lastServer)
        ShowMyServers();
    else if (!m_sections.empty())
        ShowServers(m_sections.rbegin()->first);
}

void SelectLayer::sortServers() {
    const LoginUIInfo& login = serverSession().m_loginInfo;
    for (const auto& [id, server] : login.servers)
        m_sections[(id - 1) / kServersPerSection].push_back(server);
    for (const int id : login.my_servers)
        if (const auto server = login.servers.find(id); server != login.servers.end())
            m_myServers.push_back(server->second);
    if (const auto last = login.servers.find(login.lastId); last != login.servers.end())
        m_lastServer = last->second;
}

void SelectLayer::addSection(int section) {
    auto* checkbox = loadPart<CheckBox>("CoverUI/SectionCheckbox.csb", "root-checkbox");
    if (!checkbox) return;
    const int first = section * kServersPerSection + 1;
    ChildBinder(checkbox)
        .g<TextNode*>("text-label")
        ->setString(std::to_string(first) + "-" + std::to_string(first + kServersPerSection - 1) +
                    localized("id_gs"));
    checkbox->setSwallowTouches(false);
    checkbox->addEventListener(
        [this, checkbox, section](Ref*, CheckBox::EventType) { showSectionOf(checkbox, section); });
    m_sectionCheckboxes.push_back(checkbox);
    m_sectionList->pushBackCustomItem(checkbox);
}

void SelectLayer::showSectionOf(CheckBox* checkbox, int section) {
    constexpr float kScrollDistance = 20;
    const Vec2 way = checkbox->getTouchEndPosition() - checkbox->getTouchBeganPosition();
    if (way.length() > kScrollDistance) return checkbox->setSelected(!checkbox->isSelected());
    clearChoice();
    audio_utils::playUISound(SoundID::SD_LD_CHD_BTN);
    checkbox->setSelected(true);
    ShowServers(section);
}

void SelectLayer::clearChoice() {
    for (CheckBox* checkbox : m_sectionCheckboxes) checkbox->setSelected(false);
}

void SelectLayer::ShowMyServers() {
    if (!m_lastServer) return;
    clearChoice();
    m_serverList->removeAllItems();
    addRow(createHeading(localized("id_last_login"), true));
    addRow(createServerItemNode(*m_lastServer));
    addRow(createHeading(localized("id_have_login"), false));
    for (const ServerInfo& server : m_myServers) addRow(createServerItemNode(server));
}

void SelectLayer::ShowServers(int section) {
    m_serverList->removeAllItems();
    for (const ServerInfo& server : m_sections[section]) addRow(createServerItemNode(server));
}

void SelectLayer::addRow(Widget* row) {
    if (!row) return;
    m_serverList->pushBackCustomItem(row);
}

Widget* SelectLayer::createServerItemNode(const ServerInfo& server) {
    Widget* row = loadPart<Widget>("CoverUI/ServerItemNode.csb", "root-layout");
    if (!row) return nullptr;
    const auto choose = [this, server] {
        audio_utils::playUISound(SoundID::SD_LD_CHD_BTN);
        if (m_chooseCallback) m_chooseCallback(server);
    };
    OrvantaRichLabel* status = nullptr;
    bindChildren(row, {bind("status-label", status), onTap("touch-btn", choose)});
    const ChildBinder children(row);
    children.g<TextNode*>("no-label")->setString(std::to_string(server.id));
    children.g<TextNode*>("name-label")->setString(server.name);
    status->setDefaultFontColor(getServerColor(static_cast<ServerStatus>(server.state)).value_or(Color3B()));
    status->setString(describeStatus(server), true);
    return row;
}

}  // namespace Orvanta
