#pragma once

#include <functional>
#include <string>
#include <vector>

#include "config/GachaType.h"
#include "features/shop/gacha/GachaResults.h"

namespace Orvanta {

class GatyaUI;
class GatyaResultLayer;

// Shows what a draw of the gacha scene has brought.
class GachaPresentation {
public:
    using OfferAgain = std::function<void(GatyaResultLayer& window)>;

    GachaPresentation(GatyaUI& scene, const GachaResults& results, OfferAgain offerAgain)
        : m_scene(scene), m_results(results), m_offerAgain(std::move(offerAgain)) {}

    // Of one draw, and of ten.
    void _showResult(const std::string& mustGetText) const;
    void _showResultMore(GachaType type) const;

private:
    GatyaResultLayer* createWindow() const;
    void open(GatyaResultLayer& window, float secondsToPowerCheck) const;
    void _showSameCharGetNotice() const;

    GatyaUI& m_scene;
    const GachaResults& m_results;
    OfferAgain m_offerAgain;
};

}  // namespace Orvanta
