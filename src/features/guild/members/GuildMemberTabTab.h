#pragma once

#include <string>

#include "features/guild/GuildListRow.h"

namespace engine {
class Label;
}

namespace Orvanta {

struct GuildMemberData;

// A row of the member list.
class GuildMemberTabTab : public GuildListRow {
public:
    static GuildMemberTabTab* create() { return createObject<GuildMemberTabTab>(); }

    bool init() override;
    void setData(const GuildMemberData& member);
    const std::string& getRole() const { return m_role; }

private:
    std::string m_memberId;
    std::string m_role;
    Label* m_roleLabel = nullptr;
};

}  // namespace Orvanta
