#pragma once

#include <map>
#include <string>

#include "config/tables/ShopTables.h"

namespace Orvanta {

// A draw without the server: a quality by chance, and something of about that quality.
class GachaHelper {
public:
    // From 5 to 95; a poor one makes the next better. The record remembers it.
    static float getResultQuality();
    static float getMinQuality(float quality);
    static float getMaxQuality(float quality);
    // One without an id when the pool has none in the range.
    static GachaItemInfo getGachaItemInfoByRange(const std::map<std::string, GachaItemInfo>& pool, float low,
                                                 float high);
};

}  // namespace Orvanta
