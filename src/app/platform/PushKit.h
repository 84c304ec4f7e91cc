#pragma once

#include <functional>
#include <string>

namespace Orvanta {

// Commands that the push service brings; the last one waits until someone takes it.
class PushKit {
public:
    static PushKit* getInstance();

    void setHandler(std::function<void(const std::string&)> handler);
    // Empty when none waits.
    std::string fetchCacheCommand();
};

}  // namespace Orvanta
