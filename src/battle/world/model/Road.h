#pragma once

#include <vector>

#include "battle/world/files/LandPoint.h"
#include "engine/base/Geometry.h"

namespace Orvanta {

// The line that everyone walks on: its heights, walls and ends. The ends of a ring join.
//
// A place on the map is an x as files, scripts and dramas name it. On a ring it comes again with each round,
// and whoever stands there may have any of these x.
class Road {
public:
    // The place at which something with this x stands.
    float placeOf(float x) const;
    // Which x of a place, or of something that stands there, is the nearest to `from`.
    float nearestTo(float from, float place) const;

    // Points come from left to right.
    void pushLandTurn(int x, float height) { m_landPoints.push_back({x, height}); }
    const LandPoint& getLandDescAtIdx(std::size_t index) const { return m_landPoints.at(index); }
    bool hasRoad() const { return !m_landPoints.empty(); }

    int getWorldLengtha() const;
    // Walking ends a margin before the ends of the road.
    int getWorldMinLogicPos() const { return kWalkMargin; }
    int getWorldMaxLogicPos() const;
    // Beyond its ends the road keeps its slope.
    float getLandHeight(float x) const;
    bool isWall(float x) const;
    // The index of the point at which the stretch under x begins.
    int fastFindLandRange(float x) const;
    // The first wall on the way, for who plans one. It knows the road as it was at the last
    // `_updateLandConfig`.
    bool hasWall(float from, float to, bool& rises, Vec2& nearEnd, Vec2& farEnd) const;
    void _updateLandConfig();

    // Wraps the value into [min, max); an empty span leaves it.
    static void modifyPos(float min, float max, float& value);

    bool getIsRing() const { return m_isRing; }
    void setIsRing(bool isRing) { m_isRing = isRing; }
    // The span in which a ring keeps everything at present.
    float getRingMin() const { return m_ringMin; }
    void setRingMin(float x) { m_ringMin = x; }
    float getRingMax() const { return m_ringMax; }
    void setRingMax(float x) { m_ringMax = x; }
    // Plain storage: the span follows the screen.
    float getBufferLength() const { return m_bufferLength; }
    void setBufferLength(float length) { m_bufferLength = length; }
    float getBaseRoadHeight() const { return m_baseRoadHeight; }
    void setBaseRoadHeight(float height) { m_baseRoadHeight = height; }
    int getRoadEdgeOffsetX() const { return m_roadEdgeOffsetX; }
    void setRoadEdgeOffsetX(int offset) { m_roadEdgeOffsetX = offset; }

protected:
    static constexpr int kWalkMargin = 140;

    // An empty road keeps the base height.
    void setLandPoints(std::vector<LandPoint> points);
    void resetRingSpan();

private:
    struct LandRange {
        Vec2 left;
        Vec2 right;
        float slope = 0;
        bool isWall = false;
    };

    LandRange rangeAt(std::size_t index) const;

    std::vector<LandPoint> m_landPoints;
    std::vector<LandRange> m_landRanges;
    bool m_isRing = false;
    float m_ringMin = 0;
    float m_ringMax = 0;
    float m_bufferLength = 2272;
    float m_baseRoadHeight = 0;
    int m_roadEdgeOffsetX = 0;
};

}  // namespace Orvanta
