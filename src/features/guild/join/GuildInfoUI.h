#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"

namespace engine {
class TextField;
}

namespace Orvanta {

struct GuildMiniData;

// Another guild, to which the player can apply with a few words.
class GuildInfoUI : public ModuleUI, public GuideHelper {
public:
    static GuildInfoUI* create(const GuildMiniData& guild) { return createObject<GuildInfoUI>(guild); }

    using ModuleUI::init;
    bool init(const GuildMiniData& guild);

private:
    void bindRequest(const GuildMiniData& guild);

    TextField* m_message = nullptr;
};

}  // namespace Orvanta
