/*
 * Builds a shade from a config, sized from the window width, and returns null when its picture
 * cannot be set.
 */
#include "battle/world/render/weather/WeatherDarkLayer.h"

#include "battle/world/render/weather/WeatherParam.h"
#include "engine/director/Director.h"

namespace Orvanta {

WeatherDarkLayer* WeatherDarkLayer::create(const DarkConfig& config) {
    auto* dark = autoreleased(new WeatherDarkLayer);
    return dark->initWithParam(config) ? dark : nullptr;
}

bool WeatherDarkLayer::initWithParam(const DarkConfig& config) {
    constexpr float kMargin = 100;
    if (!setPicture(config.fileName)) return false;
    setOpacity(config.alpha);
    setAnchorPoint({0, 1});
    setPosition(-kMargin, config.height);
    setLocalZOrder(config.zOrder);
    // The width becomes twice the window's plus margins: a 1136 window gives 2 * 1336 = 2672,
    // reaching from -100 to 2572.
    setScale(2 * (Director::instance().getWinSize().width + 2 * kMargin) / getContentSize().width,
             config.scaleY);
    setGlobalZOrder(config.getOverlayZOrder());
    return true;
}

}  // namespace Orvanta
