#pragma once

#include <functional>
#include <string>

namespace Orvanta {

// Commands that the push service brings; the last one waits until someone takes it.
class PushKit {
public:
    static PushKit* getInstance();

    // Hears of each new command, which waits nevertheless.
    void setHandler(std::function<void(const std::string&)> handler) { m_handler = std::move(handler); }
    void firePushCommand(const std::string& command);
    // Empty when none waits.
    std::string fetchCacheCommand();

    // The name by which the service knows the player.
    void setUniqueAlias(const std::string& alias);

    // The app's activity tells of a command. Called on Java's thread.
    static void nativeOnNewPushCommand(const std::string& command);

private:
    std::function<void(const std::string&)> m_handler;
    std::string m_command;
};

}  // namespace Orvanta
