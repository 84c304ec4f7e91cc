#pragma once

namespace Orvanta {

// The picture of a travel: the team runs on the spot before a landscape that never ends.
class TravelRoad {
public:
    // The layout has the two halves of the landscape, and places for the runners.
    explicit TravelRoad(Node& layout);

    // One frame's way.
    void scroll();

private:
    static void addRunners(Node& layout);

    std::array<Node*, 2> m_halves;
    float m_width;
};

}  // namespace Orvanta
