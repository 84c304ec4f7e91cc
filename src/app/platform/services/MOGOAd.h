#pragma once

namespace Orvanta {

// Advertisements, which the app's activity shows.
class MOGOAd {
public:
    virtual ~MOGOAd() = default;

    void init() {}
    void showInterstitial();
    void closeInterstitial();
    void showVideoAds();
    void closeVideoAds();
};

}  // namespace Orvanta
