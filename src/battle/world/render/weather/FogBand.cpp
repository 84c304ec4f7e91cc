/*
 * Lays three copies of the fog side by side, one fogLength apart, and moves the outermost one
 * across when the view reaches an end of the row. m_fogLeft and m_fogRight are the ends of the
 * whole row in the road layer, and they move together with the copies.
 */
#include "battle/world/render/weather/FogBand.h"

#include "battle/world/model/scenery/EnvObject.h"
#include "battle/world/render/GameWorldRender.h"
#include "battle/world/render/weather/WeatherParam.h"
#include "engine/director/Director.h"

namespace Orvanta {

FogBand::FogBand(const WeatherParam& param)
    : m_fogLength(param.fogLength),
      m_fogLeft(param.fogMin - param.fogLength),
      m_fogRight(param.fogMax + param.fogLength) {
    if (param.fogInfos.empty()) return;
    for (const float offset : {-m_fogLength, 0.0f, m_fogLength}) {
        RefVector<EnvObject>& copy = m_copies.emplace_back();
        for (const EnvParam& info : param.fogInfos) {
            EnvObject* piece = EnvObject::create(&info);
            if (!piece) continue;
            piece->shiftX(offset);
            piece->setColor(param.color);
            copy.pushBack(piece);
        }
    }
}

// Defined here, where EnvObject is a complete type and its references can be released.
FogBand::~FogBand() = default;

std::vector<EnvObject*> FogBand::getPieces() const {
    std::vector<EnvObject*> pieces;
    for (const auto& copy : m_copies) pieces.insert(pieces.end(), copy.begin(), copy.end());
    return pieces;
}

void FogBand::keepOnScreen(const GameWorldRender& render) {
    if (m_copies.empty()) return;
    // With a fog from 0 to 1000 and a length of 1000, the row spans -1000 to 2000. Once -1000
    // comes into view, the last copy moves left by 3 * 1000 and the row spans -2000 to 1000.
    // Rotating first keeps the copies in order from left to right.
    if (render.convertLayerPosToWorld(kRoadLayer, {m_fogLeft, 0}).x > 0) {
        std::ranges::rotate(m_copies, m_copies.end() - 1);
        shift(m_copies.front(), -1);
    } else if (render.convertLayerPosToWorld(kRoadLayer, {m_fogRight, 0}).x <
               Director::instance().getWinSize().width) {
        std::ranges::rotate(m_copies, m_copies.begin() + 1);
        shift(m_copies.back(), 1);
    }
}

void FogBand::shift(const RefVector<EnvObject>& copy, float direction) {
    for (const auto& piece : copy)
        piece->shiftX(direction * m_fogLength * static_cast<float>(m_copies.size()));
    m_fogLeft += direction * m_fogLength;
    m_fogRight += direction * m_fogLength;
}

}  // namespace Orvanta
