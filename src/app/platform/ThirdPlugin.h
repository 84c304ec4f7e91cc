#pragma once

#include <string>

namespace Orvanta {

// The distribution channel that the game was built for.
class ThirdPlugin {
public:
    static ThirdPlugin* getInstance();
    virtual ~ThirdPlugin() = default;

    virtual std::string getChannelId();
};

}  // namespace Orvanta
