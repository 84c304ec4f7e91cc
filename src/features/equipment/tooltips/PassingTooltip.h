#pragma once

#include <optional>

#include "core/layout/ChildBinder.h"
#include "core/windows/FrontWindow.h"
#include "engine/scene/Layer.h"

namespace engine {
class Label;
}

namespace Orvanta {

class ItemBoxWithText;
class OrvantaRichLabel;
struct ItemDataInfo;

// In front of all windows but this tooltip itself: one that opens behind the top one can't be closed.
float getTooltipZOrder(const Node& tooltip);
// Where the top left corner of a tooltip of this size stands, so that it stays on the screen.
Vec2 placeTooltip(Vec2 finger, const Size& size);

// Base of the tooltips that are no windows: icon, name and description above the scene, until the next tap,
// which reaches nothing else, or until a window opens.
class PassingTooltip : public Layer {
public:
    // Makes room for the next window.
    void update(float dt) override;
    void onExit() override;

protected:
    bool initWithLayout(const std::string& file);
    // The stamp of a fragment plays the movement of this stem and "1", or "2" when there are enough.
    void showItem(const ItemDataInfo& item, const std::string& stampStem);
    void showName(const std::string& name);
    void clearFragmentMarks();
    void showAt(const Vec2& world);

    Node* m_rootNode = nullptr;
    Node* m_background = nullptr;
    OrvantaRichLabel* m_descLabel = nullptr;
    ItemBoxWithText* m_icon = nullptr;

private:
    void listenForTap();

    Label* m_nameLabel = nullptr;
    OrvantaRichLabel* m_numLabel = nullptr;
    bool m_isTouchedWhileShown = false;
    // While it shows.
    std::optional<FrontWindow> m_windowBelow;
};

}  // namespace Orvanta
