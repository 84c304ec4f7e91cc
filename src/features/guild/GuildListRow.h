#pragma once

#include <string>
#include <vector>

#include "core/layout/ChildBinder.h"
#include "engine/ui/LayoutPanel.h"

namespace Orvanta {

// Base of the rows in the guild's lists: a layout, as large as its "bg-sprite" with a margin.
class GuildListRow : public LayoutPanel {
protected:
    bool initWithLayout(const std::string& file, const std::vector<ChildBinding>& children);
    void fill(const std::vector<ChildBinding>& children);

private:
    Node* m_layout = nullptr;
};

}  // namespace Orvanta
