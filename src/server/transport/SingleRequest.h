#pragma once

#include <map>
#include <memory>
#include <string>

#include "record/PlayerScoped.h"
#include "server/transport/AskedUnseen.h"

namespace Orvanta {

// For what the player may not ask twice at a time, though he may go on tapping. The handler of the answer
// holds it: without an answer it ends with that handler, and at the latest with the next login. What the game
// asks by itself hinders no player.
class SingleRequest {
public:
    // Null while another one of this name is under way.
    static std::shared_ptr<SingleRequest> begin(const std::string& name) {
        if (isUnderWay(name)) return nullptr;
        const auto request = std::make_shared<SingleRequest>();
        s_latest[name] = request;
        return request;
    }
    static bool isUnderWay(const std::string& name) {
        const auto latest = s_latest[name].lock();
        return latest && !latest->m_isAnswered && !latest->m_isUnseen &&
               latest->m_player == PlayerScoped::getGeneration();
    }
    // Whoever hears of the answer may ask again.
    void noteAnswer() { m_isAnswered = true; }

private:
    static inline std::map<std::string, std::weak_ptr<SingleRequest>> s_latest;
    bool m_isAnswered = false;
    const bool m_isUnseen = AskedUnseen::isOn();
    int m_player = PlayerScoped::getGeneration();
};

}  // namespace Orvanta
