#pragma once

namespace Orvanta {

class ControlsLayout;
class EntityObject;
class PvpIconNode;

// What the arena adds to the screen: the two players' names and the opponent's head, or, once the teams
// fight, an icon for each fighter.
class ArenaPanel {
public:
    explicit ArenaPanel(const ControlsLayout& layout);

    void showOpponent();
    // The icons take the place of everything else.
    void initPvpInfoNode();
    void updateArenaPvpInfo();

private:
    // By the id of the fighter's character.
    using Icons = std::map<std::string, PvpIconNode*>;

    Icons showTeam(const std::string& nodeName, const std::vector<std::string>& characterIds) const;

    const ControlsLayout& m_layout;
    Icons m_selfIcons;
    Icons m_oppIcons;
};

}  // namespace Orvanta
