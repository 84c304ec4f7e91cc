/*
 * Maps a channel type to a new plug-in that the caller owns. Three types share ThirdPluginTovix;
 * none and unlisted numbers get the base ThirdPlugin, so the result is never null.
 */
#include "app/platform/channels/PluginFactory.h"

#include "app/platform/channels/ThirdPluginTovix.h"
#include "app/platform/channels/ThirdPluginYSDK.h"
#include "app/platform/channels/ThirdPluginZULK.h"

namespace Orvanta {

// The plug-in comes back without init having been called; ThirdPlugin::getInstance does that.
std::unique_ptr<ThirdPlugin> PluginFactory::createPluginByType(PluginType type) {
    switch (type) {
        case PluginType::tovix:
        case PluginType::tovixSecond:
        case PluginType::tovixThird:
            return std::make_unique<ThirdPluginTovix>();
        case PluginType::zulk:
            return std::make_unique<ThirdPluginZULK>();
        case PluginType::ysdk:
            return std::make_unique<ThirdPluginYSDK>();
        default:
            return std::make_unique<ThirdPlugin>();
    }
}

}  // namespace Orvanta
