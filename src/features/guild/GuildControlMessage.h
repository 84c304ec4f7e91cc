#pragma once

#include <optional>
#include <string>

#include "engine/base/Value.h"
#include "record/types/GuildMemberData.h"
#include "record/types/GuildRequestJoinData.h"

namespace Orvanta {

// What one member's game tells the others' through the guild's chat, so that their lists stay current.
struct GuildControlMessage {
    enum class Command { accepted, left, roleChanged, renamed, joinRequested };

    // None for what is unknown or incomplete.
    static std::optional<GuildControlMessage> read(const ValueMap& values);
    // Join requests come from outside the game, and are never written.
    ValueMap write() const;

    Command command;
    // Whom it is about.
    std::string account;
    // The new role or name.
    std::string text = {};
    GuildMemberData member = {};
    GuildRequestJoinData request = {};
};

}  // namespace Orvanta
