#include "battle/world/model/Road.h"

#include <cfloat>

namespace Orvanta {
namespace {

// The tangent of 80, taken as radians: maps are drawn for this limit.
constexpr float kWallSlopeLimit = 9.0036549f;
constexpr float kEndWallHeight = 10000;

}  // namespace

void Road::setLandPoints(std::vector<LandPoint> points) {
    m_landPoints = std::move(points);
    if (hasRoad()) m_baseRoadHeight = m_landPoints.front().y;
}

void Road::resetRingSpan() {
    if (!m_isRing) return;
    m_ringMin = 0;
    m_ringMax = static_cast<float>(getWorldLengtha());
}

int Road::getWorldLengtha() const {
    return hasRoad() ? m_landPoints.back().x - 1 : 0;
}

int Road::getWorldMaxLogicPos() const {
    return hasRoad() ? getWorldLengtha() - kWalkMargin : 0;
}

void Road::modifyPos(float min, float max, float& value) {
    if (max <= min || (value >= min && value < max)) return;
    const float rest = std::fmod(value - min, max - min);
    value = rest < 0 ? max + rest : min + rest;
    // A hair below the start rounds up to the end.
    if (value >= max) value = min;
}

float Road::placeOf(float x) const {
    if (m_isRing) modifyPos(0, static_cast<float>(getWorldLengtha()), x);
    return x;
}

float Road::nearestTo(float from, float place) const {
    const auto length = static_cast<float>(getWorldLengtha());
    return m_isRing && length > 0 ? place + length * std::round((from - place) / length) : place;
}

int Road::fastFindLandRange(float x) const {
    if (m_landPoints.size() < 2) return 0;
    const auto end =
        std::upper_bound(m_landPoints.begin() + 1, m_landPoints.end() - 1, x,
                         [](float x, const LandPoint& point) { return x < static_cast<float>(point.x); });
    return static_cast<int>(end - m_landPoints.begin()) - 1;
}

Road::LandRange Road::rangeAt(std::size_t index) const {
    const Vec2 left(static_cast<float>(m_landPoints[index].x), m_landPoints[index].y);
    const Vec2 right(static_cast<float>(m_landPoints[index + 1].x), m_landPoints[index + 1].y);
    const float slope = (right.y - left.y) / std::max(right.x - left.x, FLT_EPSILON);
    return {left, right, slope, std::fabs(slope) > kWallSlopeLimit};
}

float Road::getLandHeight(float x) const {
    if (m_landPoints.size() < 2) return hasRoad() ? m_landPoints.front().y : 0;
    x = placeOf(x);
    const LandRange range = rangeAt(fastFindLandRange(x));
    return range.left.y + range.slope * (x - range.left.x);
}

bool Road::isWall(float x) const {
    if (!m_isRing && (x < 0 || x >= static_cast<float>(getWorldMaxLogicPos()))) return true;
    return m_landPoints.size() >= 2 && rangeAt(fastFindLandRange(placeOf(x))).isWall;
}

void Road::_updateLandConfig() {
    m_landRanges.clear();
    for (std::size_t i = 0; i + 1 < m_landPoints.size(); ++i) m_landRanges.push_back(rangeAt(i));
    if (hasRoad()) m_baseRoadHeight = m_landPoints.front().y;
}

bool Road::hasWall(float from, float to, bool& rises, Vec2& nearEnd, Vec2& farEnd) const {
    // Wrapping can turn the order of the two round.
    const int step = to > from ? 1 : -1;
    from = placeOf(from);
    to = placeOf(to);
    const auto end = static_cast<float>(getWorldMaxLogicPos());
    if (to <= 0 || to >= end) {
        nearEnd = {to <= 0 ? 0 : end, kEndWallHeight};
        farEnd = {to <= 0 ? -2 : end + 10, kEndWallHeight};
        rises = true;
        return true;
    }

    const int count = static_cast<int>(m_landRanges.size());
    const int first = fastFindLandRange(from), last = fastFindLandRange(to);
    if (std::max(first, last) >= count) return false;
    for (int i = first;; i = (i + step + count) % count) {
        if (const LandRange& range = m_landRanges[i]; range.isWall) {
            rises = range.slope * static_cast<float>(step) > 0;
            nearEnd = step > 0 ? range.left : range.right;
            farEnd = step > 0 ? range.right : range.left;
            return true;
        }
        if (i == last) return false;
    }
}

}  // namespace Orvanta
