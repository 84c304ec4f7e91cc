#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/RefPtr.h"

namespace engine {
class Node;
class Touch;
class TouchListener;
}  // namespace engine

namespace Orvanta {

// Some children of a rich text, from the first to before the last, that are a link.
struct RegionDef {
    int startIndex = -1;
    int endIndex = -1;
    std::string tag;
};

// Turns taps on the links of a rich text into calls with their tags.
class OrvantaRichLabelClickRegionChecker {
public:
    OrvantaRichLabelClickRegionChecker();
    OrvantaRichLabelClickRegionChecker(const OrvantaRichLabelClickRegionChecker&) = delete;
    OrvantaRichLabelClickRegionChecker& operator=(const OrvantaRichLabelClickRegionChecker&) = delete;
    ~OrvantaRichLabelClickRegionChecker();

    // One that has not been opened, or has no end, is ignored.
    void add(const RegionDef& region);
    void clear() { m_regions.clear(); }
    // Needed once there is a region; then it hears taps for as long as the node lives.
    void attachListener(Node* node);
    // The index of the region under the finger, or -1.
    int detect(Node* node, Touch* touch) const;
    void setClickCallback(const std::function<void(const std::string&)>& callback) {
        m_clickCallback = callback;
    }

private:
    void onTouchEnded(Node* node, Touch* touch) const;

    std::vector<RegionDef> m_regions;
    RefPtr<TouchListener> m_listener;
    std::function<void(const std::string&)> m_clickCallback;
};

// Whether the finger is on the node's own rectangle.
bool hitTest(Node* node, Touch* touch);

}  // namespace Orvanta
