#pragma once

#include <functional>

#include "core/layout/ChildBinder.h"

namespace engine {
class Armature;
class Label;
class Widget;
}  // namespace engine

namespace Orvanta {

// One of the places in which a task under way counts down.
class HangupTaskSlot {
public:
    // Numbers count from 1.
    void bindTo(Node* layout, int number, std::function<void()> claim);

    void showEmpty();
    void showTask(int taskIndex);
    void showTimeLeft(int seconds);
    // True when it was counting down until now.
    bool showFinished();

    // -1 while it is empty.
    int getTaskIndex() const { return m_taskIndex; }

private:
    void setFinished(bool isFinished);

    Node* m_node = nullptr;
    Node* m_emptyNode = nullptr;
    Label* m_countdown = nullptr;
    Widget* m_claimBtn = nullptr;
    Node* m_glow = nullptr;
    Armature* m_chest = nullptr;
    int m_taskIndex = -1;
    bool m_isCounting = true;
};

}  // namespace Orvanta
