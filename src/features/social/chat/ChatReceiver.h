#pragma once

#include <string>

namespace Orvanta {

// Whom a message goes to, by its kind of send and the id there.
struct ChatReceiver {
    enum class Kind { world, player, group };
    Kind kind = Kind::world;
    std::string id;
    bool operator==(const ChatReceiver&) const = default;
};

}  // namespace Orvanta
