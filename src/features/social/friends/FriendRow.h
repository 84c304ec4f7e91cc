#pragma once

#include <string>
#include <vector>

#include "core/layout/ChildBinder.h"
#include "engine/ui/LayoutPanel.h"

namespace Orvanta {

// A row of the friend windows: a layout around its "bg-sprite", which gives the row its size.
class FriendRow : public LayoutPanel {
public:
    // Striped lists show it in every other row.
    void setBackgroundVisible(bool visible) { m_background->setVisible(visible); }

protected:
    bool initWithLayout(const std::string& file, float margin, const std::vector<ChildBinding>& children);

    Node* m_root = nullptr;

private:
    Node* m_background = nullptr;
};

}  // namespace Orvanta
