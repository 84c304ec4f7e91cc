#pragma once

#include "features/guild/GuildListRow.h"

namespace Orvanta {

struct GuildRequestJoinData;

// One applicant, who can be answered once.
class GuildRequestJoinViewTab : public GuildListRow {
public:
    static GuildRequestJoinViewTab* create(const GuildRequestJoinData& request) {
        return createObject<GuildRequestJoinViewTab>(request);
    }

    using GuildListRow::init;
    bool init(const GuildRequestJoinData& request);
    // The answer was refused.
    void arm() { m_isArmed = true; }

private:
    bool m_isArmed = true;
};

}  // namespace Orvanta
