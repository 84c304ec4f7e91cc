#pragma once

#include <string>
#include <vector>

#include "journeys/support/Battle.h"
#include "record/GameRecord.h"
#include "testing/phone/ChatService.h"
#include "testing/server/JsonText.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

// The veteran in the town, among other players.
class SocialJourney : public Journey {
public:
    static ChatService& service() { return ChatService::instance(); }
    static bool hasNotice(const std::string& key) { return NoticeManager::getInstance()->isShowNotice(key); }

    static std::string line(const std::string& name, const std::string& text, int type = 0, int param = 0) {
        return jsonOfValue(ValueMap{{"m", text}, {"t", type}, {"n", name}, {"i", 1}, {"p", param}});
    }
    static std::string control(const ValueMap& values) { return line("", jsonOfValue(values), 5); }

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
