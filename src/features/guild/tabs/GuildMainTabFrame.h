#pragma once

#include <string>
#include <vector>

#include "core/layout/ChildBinder.h"

namespace Orvanta {

class GuildMainUI;

// Base of the tabs of the guild's window.
class GuildMainTabFrame : public Node {
public:
    // Each time that it is shown.
    virtual void onSwitchTo() {}

    GuildMainUI* m_owner = nullptr;

protected:
    bool initWithLayout(const std::string& file, const std::vector<ChildBinding>& children);
    void fill(const std::vector<ChildBinding>& children);

    Node* m_layout = nullptr;
};

}  // namespace Orvanta
