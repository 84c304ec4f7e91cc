#pragma once

#include "core/windows/ModuleUI.h"

namespace engine {
class TextField;
}

namespace Orvanta {

// Adds a friend by the name of the account.
class FindedDownAddFriendUI : public ModuleUI {
public:
    static FindedDownAddFriendUI* create() { return createObject<FindedDownAddFriendUI>(); }
    bool init() override;

private:
    void search();

    TextField* m_field = nullptr;
};

}  // namespace Orvanta
