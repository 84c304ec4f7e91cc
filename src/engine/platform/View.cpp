#include "engine/platform/View.h"

#include "engine/base/Log.h"
#include "engine/director/Director.h"
#include "engine/events/EventDispatcher.h"
#include "engine/platform/HeadlessView.h"
#include "engine/platform/WindowView.h"

namespace engine {
namespace {

// Nodes, actions, layout and touches work; nothing is drawn.
class NullView : public View {
public:
    Kind kind() const override { return Kind::null; }
    Size getFrameSize() const override { return Director::instance().getWinSize(); }
};

}  // namespace

std::unique_ptr<View> View::create(Kind kind, const std::string& title, const ContextAttributes& attributes) {
    if (kind == Kind::window) {
        if (auto window = WindowView::open(title, attributes)) return window;
        log("No window opens: the game is drawn off-screen");
    }
    if (kind != Kind::null) {
        if (auto headless = HeadlessView::open(attributes)) return headless;
        log("No graphics context: nothing is drawn");
    }
    return std::make_unique<NullView>();
}

Rect View::getPictureRect() const {
    const Size area = Director::instance().getWinSize(), frame = getFrameSize();
    const float scale = std::min(frame.width / area.width, frame.height / area.height);
    const Size shown = area * scale;
    return {(frame.width - shown.width) / 2, (frame.height - shown.height) / 2, shown.width, shown.height};
}

void View::queueTouch(int finger, TouchPhase phase, const Vec2& share) const {
    const Size frame = getFrameSize(), area = Director::instance().getWinSize();
    const Rect picture = getPictureRect();
    const Vec2 inPicture{share.x * frame.width - picture.origin.x, share.y * frame.height - picture.origin.y};
    Director::instance().events().queueTouch(finger, phase, inPicture * (area.width / picture.size.width));
}

}  // namespace engine
