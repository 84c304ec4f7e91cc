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
    // The guild has come anew. False for one that must be built again.
    virtual bool followGuild() { return false; }

    GuildMainUI* m_owner = nullptr;

protected:
    bool initWithLayout(const std::string& file, const std::vector<ChildBinding>& children);
    void fill(const std::vector<ChildBinding>& children);

    Node* m_layout = nullptr;
};

}  // namespace Orvanta
