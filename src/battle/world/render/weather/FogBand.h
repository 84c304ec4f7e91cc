#pragma once

#include <deque>
#include <vector>

#include "engine/base/RefVector.h"

namespace Orvanta {

class EnvObject;
class GameWorldRender;
struct WeatherParam;

// Fog that never runs out: three copies of its pieces in a row, of which the one left behind goes ahead.
class FogBand {
public:
    explicit FogBand(const WeatherParam& param);
    ~FogBand();

    std::vector<EnvObject*> getPieces() const;
    // At most one copy moves in a call.
    void keepOnScreen(const GameWorldRender& render);

private:
    void shift(const RefVector<EnvObject>& copy, float direction);

    // From left to right; none without fog.
    std::deque<RefVector<EnvObject>> m_copies;
    float m_fogLength;
    float m_fogLeft;
    float m_fogRight;
};

}  // namespace Orvanta
