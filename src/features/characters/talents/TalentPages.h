#pragma once

#include <functional>

namespace engine {
class Armature;
class Label;
class LayoutPanel;
}  // namespace engine

namespace Orvanta {

class OrvantaRichLabel;

// The chain of talents, ten to a page, with the page's title. Two pages take turns.
class TalentPages {
public:
    static constexpr int kNodesPerPage = 10;

    explicit TalentPages(Node& layout);

    // The page of the next talent, with this node standing on it.
    void redraw(Node& nextMark);
    // The other page is the one to draw on from now.
    void swapPages();
    // Takes the place of the former page.
    void slideIn(float seconds, const std::function<void()>& arrived);

private:
    void showTitle(int stage, int stageCount);
    void drawSlot(int slot, int nodeIndex, Node& nextMark);

    LayoutPanel* m_nodesLayout = nullptr;
    Node* m_curPage = nullptr;
    Node* m_otherPage = nullptr;
    float m_pageX = 0;
    Armature* m_titleArm = nullptr;
    Label* m_titleLabel = nullptr;
    OrvantaRichLabel* m_stageRateLabel = nullptr;
};

}  // namespace Orvanta
