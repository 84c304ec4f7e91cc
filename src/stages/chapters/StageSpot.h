#pragma once

#include <functional>
#include <string>

#include "stages/chapters/StageStarNode.h"

namespace engine {
class Armature;
class Button;
class Label;
class Sprite;
}  // namespace engine

namespace Orvanta {

// One stage on a chapter's map: the node of the layout, dressed with lock, title, stars and marks.
class StageSpot {
public:
    // What a tap on the stage leads to.
    enum class Access { open, locked, heldByLevel };

    // The title is a key.
    StageSpot(Node& node, std::string title);

    // The layout has given it a button and a plate.
    bool isComplete() const { return m_button && m_plate; }
    const std::string& getName() const { return m_node.getName(); }
    Node& getNode() const { return m_node; }
    Button* getButton() const { return m_button; }
    // The child that is named like the stage, with this ending; null when there is none.
    Node* findPart(const std::string& ending) const { return m_node.getChildByName(getName() + ending); }
    // Those on the way to it, in their order.
    std::vector<Node*> findPathDots() const;
    Access getAccess() const { return m_access; }
    void setAccess(Access access) { m_access = access; }

    Label* addTitle();
    // Nothing for an unknown reward.
    void addChest(const std::string& reward);
    void addLevelPlate(int level);
    void setPartsVisible(bool visible);
    // Gray, under a closed lock, which is returned.
    Armature* lock();
    // In colour, without lock and level plate.
    void open();
    // The mark of a new stage, or its stars.
    void showProgress();
    void showNewHint();
    void showStars(int count, StageStarNode::Look look);
    void showTreasureHint();
    void showSpecialEvent(const Vec2& position);
    void setHereArrowVisible(bool visible);

private:
    Node& m_node;
    std::string m_title;
    Button* m_button;
    Node* m_plate;
    Sprite* m_hereArrow = nullptr;
    Access m_access = Access::open;
};

// An armature of the map's effects, playing its first movement.
Armature* createMapEffect(const std::string& name);

}  // namespace Orvanta
