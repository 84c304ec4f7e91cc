/*
 * Chooses and creates the ThirdPlugin object for a given channel type.
 */
#pragma once

#include <memory>

#include "app/platform/channels/ThirdPlugin.h"

namespace Orvanta {

class PluginFactory {
public:
    static std::unique_ptr<ThirdPlugin> createPluginByType(PluginType type);
};

}  // namespace Orvanta
