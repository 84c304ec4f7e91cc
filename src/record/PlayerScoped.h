#pragma once

#include <functional>
#include <string>

namespace Orvanta {

// How something that holds a player's state forgets it when a player logs in anew. One constant in its own
// source file: const PlayerScoped kForget([] { ForenoticeMgr::deleteInstance(); });
// They run in no set order, while the record is still the former player's; none may count on another.
class PlayerScoped {
public:
    explicit PlayerScoped(std::function<void()> forget);

    static void forgetAll();
    // Grows each time that a player is forgotten: what was begun under a lower number is not the present
    // one's.
    static int getGeneration();

    // Whose state it is; empty before the first login.
    static const std::string& getOwner();
    static void setOwner(const std::string& player);
};

}  // namespace Orvanta
