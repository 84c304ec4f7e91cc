#pragma once

#include "core/windows/ModuleUI.h"

namespace engine {
class TextField;
}

namespace Orvanta {

// Takes a new bulletin for the members.
class GuildEditBBSUI : public ModuleUI {
public:
    static GuildEditBBSUI* create() { return createObject<GuildEditBBSUI>(); }

    bool init() override;

private:
    void send();

    TextField* m_field = nullptr;
};

}  // namespace Orvanta
