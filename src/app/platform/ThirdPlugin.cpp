#include "app/platform/ThirdPlugin.h"

namespace Orvanta {

ThirdPlugin* ThirdPlugin::getInstance() {
    static ThirdPlugin instance;
    return &instance;
}

std::string ThirdPlugin::getChannelId() {
    return NOT_BUILT("ThirdPlugin::getChannelId");
}

}  // namespace Orvanta
