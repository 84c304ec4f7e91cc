#pragma once

namespace Orvanta {

class CharListItemNode;

// One of the three places of the aid chooser: locked, empty or taken.
class AidSlot {
public:
    // It opens with so many active slots of the formation.
    AidSlot(Node& node, int lockLevel);

    // From the parameters; the slots count from 0.
    static int lockLevelOf(int slot);

    Node& getNode() const { return m_node; }
    int getLockLevel() const { return m_lockLevel; }
    bool isOpen() const { return m_isOpen; }
    // -1 is none.
    void setAid(int aidInstanceId);
    void setSelected(bool isSelected);

private:
    Node& m_node;
    CharListItemNode* m_item = nullptr;
    int m_lockLevel;
    bool m_isOpen;
};

}  // namespace Orvanta
