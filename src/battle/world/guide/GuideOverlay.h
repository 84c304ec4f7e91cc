#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "battle/world/guide/GuideAutoTap.h"
#include "battle/world/guide/GuideTarget.h"

namespace engine {
class Armature;
class ClippingNode;
class DrawNode;
}  // namespace engine

namespace Orvanta {

// What a tutorial lays over one screen: the dark layer that swallows taps, and the pieces of the step shown.
class GuideOverlay {
public:
    static constexpr float kPieceZ = 2000;

    // One thing that the tutorial shows, and what has to be undone at its end.
    struct Step {
        float fadeSeconds = 0.5f;
        std::vector<RefPtr<Node>> pieces;
        std::optional<GuideTarget> target;
        float secondsOffStage = 0;
        bool isFinished = false;
    };

    GuideOverlay(Node& host, EventDispatcher& dispatcher);
    ~GuideOverlay();

    // Null once the host is gone.
    Node* getHost() const { return m_host.get(); }
    bool isShowing() const { return m_isShowingGuide; }
    void enableLayerBlack() { m_isLayerBlackEnabled = true; }
    void disableLayerBlack();
    void cutHole(const Vec2& centre, float radius);

    // Darkens the screen and swallows taps from now on.
    std::shared_ptr<Step> begin(const std::string& sound, float fadeSeconds);
    void addPiece(Step& step, Node* piece, const Vec2& position, float globalZOrder = kPieceZ);
    // A bobbing finger: 0 points down, 1 left, 2 up, 3 right. A tap beside the widget shows a ring at its
    // tip.
    void pointAt(Step& step, const Vec2& position, int direction);
    // The next tap that reaches the dark layer runs it, once.
    void setTapAction(std::function<void()> action) { m_tapAction = std::move(action); }
    // Ends the step when its target, or the whole screen, is out of the player's reach.
    void giveUpInVain(const std::shared_ptr<Step>& step, const std::function<void()>& finish);
    // Ends the step by the next tap.
    void closeByTap(const std::shared_ptr<Step>& step);
    void closeByTapAfter(float seconds, const std::shared_ptr<Step>& step);
    void finish(Step& step);

private:
    static void endCommand();
    bool onTouchBegan();
    void fadeLayer(float seconds, int opacity);
    void showClickHere();

    WeakNode m_host;
    RefPtr<ClippingNode> m_clipNode;
    RefPtr<DrawNode> m_clipStencil;
    RefPtr<Node> m_layerBlack;
    RefPtr<Armature> m_clickHereArmature;
    RefPtr<TouchListener> m_listener;
    std::function<void()> m_tapAction;
    std::optional<Vec2> m_fingerTipPos;
    GuideAutoTap m_autoTap;
    int m_guideSoundId = -1;
    bool m_isShowingGuide = false;
    bool m_isLayerBlackEnabled = true;
};

}  // namespace Orvanta
