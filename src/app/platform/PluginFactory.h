/*
 * Builds the ThirdPlugin for a given PluginType and hands its ownership to the caller.
 */
#pragma once

#include <memory>

#include "app/platform/ThirdPlugin.h"

namespace Orvanta {

class PluginFactory {
public:
    static std::unique_ptr<ThirdPlugin> createPluginByType(PluginType type);
};

}  // namespace Orvanta
