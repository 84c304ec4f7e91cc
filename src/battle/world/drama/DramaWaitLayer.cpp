#include "battle/world/drama/DramaWaitLayer.h"

#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"

namespace Orvanta {

namespace {

constexpr int kPriority = -100;

}  // namespace

DramaWaitLayer::DramaWaitLayer(std::function<bool()> swallows) : m_listener(adopt(new TouchListener)) {
    m_listener->setSwallowTouches(true);
    m_listener->onTouchBegan = [swallows = std::move(swallows)](Touch*, Event*) {
        if (!swallows()) return false;
        log("#######guide DEBUG#########WaitUI swallow touch#######");
        return true;
    };
}

DramaWaitLayer::~DramaWaitLayer() {
    remove();
}

void DramaWaitLayer::show() {
    remove();
    Node::events().addListener(m_listener, kPriority);
}

void DramaWaitLayer::remove() {
    Node::events().removeListener(m_listener);
}

}  // namespace Orvanta
