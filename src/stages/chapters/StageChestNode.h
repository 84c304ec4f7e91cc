#pragma once

#include <string>

namespace engine {
class Armature;
class Label;
class Sprite;
}  // namespace engine

namespace Orvanta {

// A chest beside a stage; a tap shows for some seconds what the stage holds. One is open at a time.
class StageChestNode : public Node {
public:
    struct DataItem {
        std::string itemIcon;
        std::string itemName;
        int itemRarity = 0;
    };

    static StageChestNode* create(const DataItem& item) { return createObject<StageChestNode>(item); }
    ~StageChestNode() override;
    using Node::init;
    bool init(const DataItem& item);
    void onEnter() override;
    void onExit() override;
    void update(float dt) override;

    // Near the right edge of the screen it opens to the left.
    void checkDir();
    void closeChest();
    bool isOpen() const { return m_state == State::open; }

private:
    enum class State { closed, opening, open, closing };

    void showItem(const DataItem& item);
    void toggle();
    void stayOpen();
    void giveUpTurn();

    static inline StageChestNode* s_currentOpened = nullptr;

    State m_state = State::closed;
    Armature* m_armature = nullptr;
    Label* m_nameLabel = nullptr;
    Sprite* m_icon = nullptr;
    float m_closeTimer = 0;
};

}  // namespace Orvanta
