#pragma once

#include "core/layout/OVUIProtocol.h"

namespace engine {
class ListView;
}

namespace Orvanta {

class ItemBoxWithText;

// A list of heads between two arrows. It shows its first heads at once and one more in each frame, so that
// no number of them stalls a window.
class HeadStrip : public Node, public OVUIProtocol {
public:
    void initAfterCSBLoaded() override;
    void onEnter() override;
    void onExit() override;
    void update(float) override { appendItem(); }

    // False when every head is there.
    virtual bool appendItem() = 0;

protected:
    void appendItems(int count);
    // In place of all that the list holds.
    void beginFilling();
    // An empty box in a new cell at the end, with room for a name below it.
    ItemBoxWithText* appendBox(float nameHeight);
    ItemBoxWithText* appendPlaceholder(const std::string& picture, float nameHeight);
    // Fewer cells would leave a gap.
    bool isShort() const;

    ListView* m_list = nullptr;
};

}  // namespace Orvanta
