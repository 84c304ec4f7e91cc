#pragma once

#include <string>

#include "config/GachaType.h"
#include "player/money/Payment.h"
#include "server/functions/WebServersActivities.h"

namespace Orvanta {

// What tells the three gachas apart: their children in the scene's layout, and their keys.
struct GachaKind {
    struct Offer {
        const char* button;
        const char* labelKey;
        const char* priceKey;
        // For the analytics services.
        const char* event;
    };

    static const GachaKind& of(GachaType type);

    const Offer& getOffer(int times) const { return times == 1 ? one : ten; }

    GachaType type;
    CoinType coin;
    Offer one;
    Offer ten;
    void (*request)(int times, const CodeDone<const WebServersActivities::Gacha&, int, int, int>& done);
    const char* summoner;
    const char* light;
    const char* countdownLabel;
    const char* detailButton;
    const char* soundsKey;
    int firstAchievement;
    // Null where the tutorial has no free draw.
    const char* guideWidget = nullptr;
    const char* noticeKey = nullptr;
    // Null without a guarantee.
    const char* mustGetLabel = nullptr;
    const char* mustGetKey = nullptr;
    const char* nextMustGetKey = nullptr;
};

}  // namespace Orvanta
