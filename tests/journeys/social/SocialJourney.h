#pragma once

#include <string>
#include <vector>

#include "journeys/support/Battle.h"
#include "journeys/support/Chat.h"

namespace Orvanta {

// The veteran in the town, among other players.
class SocialJourney : public Journey {
public:
    static ChatService& service() { return ChatService::instance(); }

    void enterTown(const Preparation& prepare = nullptr) {
        bringHazel();
        enterAs("veteran", prepare);
        wait(2);
    }

    static Preparation withFriends(const std::vector<std::string>& accounts) {
        return [accounts](Value& player) {
            for (const std::string& account : accounts) player["friends"][account]["req_time"] = 0;
        };
    }

    int countRows(const Target& list) { return static_cast<int>(find(list).getChildrenCount()); }
};

}  // namespace Orvanta
