/*
 * Maps a weather piece's layer tag, and for two tags also the sign of its zOrder, to a global draw
 * order.
 */
#include "battle/world/render/weather/WeatherParam.h"

namespace Orvanta {

float BaseWeatherConfig::getOverlayZOrder() const {
    constexpr float kBehindRoad = -599;
    switch (layerTag) {
        case 1:
            return -999;
        case 2:
            return -998;
        case 11:
            return -849;
        case 12:
            return -848;
        case 21:
            return -749;
        case 22:
            return -748;
        case 31:
            return zOrder > 0 ? 501 : kBehindRoad;
        case 32:
            // Tag 32 tells three cases apart: zOrder 1 gives 502, -1 gives -597 and 0 gives -599.
            return zOrder > 0 ? 502 : zOrder < 0 ? -597 : kBehindRoad;
        case 41:
            return 501;
        case 42:
            return 502;
        default:
            return kBehindRoad;
    }
}

}  // namespace Orvanta
