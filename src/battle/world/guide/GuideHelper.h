#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace engine {
class EventDispatcher;
}

namespace Orvanta {

class GuideOverlay;
class GuideWidgets;

// The tutorial's hold on a window: second base of the windows that it explains. The top window of a screen
// carries the overlay; windows above it attach themselves to that one's helper and register their widgets
// there.
class GuideHelper {
public:
    GuideHelper();
    virtual ~GuideHelper();
    // Names the widgets that a tutorial may point at.
    virtual void registerNeedToGuideNode() {}
    virtual void moveCameraByDis(float, float) {}

    void attachGuideLayer(Node* host, EventDispatcher* dispatcher = &Node::events());
    void attachToGuideParent(GuideHelper* parent);

    // The node isn't kept: it is forgotten when it goes. The first position of a widget id stays. The helpers
    // above find it, too.
    void registerNodeToGuideMap(Node* node, const std::string& guideId, const std::string& widgetId);
    void registerNodePosToGuideMap(const Vec2& position, const std::string& guideId,
                                   const std::string& widgetId);
    void removeNodeFromGuideMap(const std::string& widgetId);
    // For targets that are no button: the first tap anywhere while that guide shows runs the action.
    void registerNodeLayerCallBack(const std::string& guideId, const std::function<void()>& action);
    Node* getGuideWidgetById(const std::string& widgetId) const;
    Vec2 getGuideWidgetPosById(const std::string& widgetId) const;

    void enableLayerBlack();
    void disableLayerBlack();
    // A round hole in the dark layer, around the guide's widget.
    void setCircleClipingArea(const std::string& guideId, float radius, float dx, float dy);
    // Tips and a finger at the guide's widget, which alone can be tapped.
    void showGuideById(const std::string& guideId, const std::string& textKey, int tipsDx, int tipsDy,
                       int fingerDx, int fingerDy, const std::string& sound, int tipsType, int fingerDir,
                       const std::string& picture);
    // Another window lies above that of the guide's widget, which hears no taps until then.
    bool isCovered(const std::string& guideId);
    // These three close by a tap anywhere.
    void showGuideTalk(const std::string& guideId, const std::string& textKey, int tipsDx, int tipsDy,
                       const std::string& sound, int tipsType);
    void showIntroTalk(int x, int y, const std::string& textKey, const std::string& sound, int tipsType);
    void showGuidePic(const std::string& picture, const std::string& sound);
    bool isShowingGuide() const;

    // The player has used a guided widget: ends the pointer that this helper or its parent shows, if any.
    void finishGuideStep();

    // Null again when that helper goes.
    GuideHelper* m_parentGuideHelper = nullptr;
    // Set while a pointer shows; ends it. Acts once, whoever has copied it.
    std::function<void()> m_guideFinishCallback;

private:
    // This helper or the nearest parent that has an overlay; null when there is none.
    GuideHelper* findShower();
    void adoptStrays();
    // This one first.
    std::vector<const GuideHelper*> listAttached() const;

    std::unique_ptr<GuideWidgets> m_widgets;
    std::shared_ptr<GuideOverlay> m_overlay;
};

}  // namespace Orvanta
