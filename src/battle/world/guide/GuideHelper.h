#pragma once

#include <functional>
#include <string>

namespace Orvanta {

// What the tutorial needs of a window that it explains: second base of such windows. The top window of a
// screen shows the guide; windows above it attach themselves to that one's.
class GuideHelper {
public:
    virtual ~GuideHelper() = default;
    // Names the widgets that a tutorial may point at.
    virtual void registerNeedToGuideNode() {}

    void attachToGuideParent(GuideHelper* parent);
    void registerNodeToGuideMap(Node* node, const std::string& guideId, const std::string& widgetId);

    GuideHelper* m_parentGuideHelper = nullptr;
    // Ends the step that is shown: the player has used its widget.
    std::function<void()> m_guideFinishCallback;
};

}  // namespace Orvanta
