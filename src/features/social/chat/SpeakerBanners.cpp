#include "features/social/chat/SpeakerBanners.h"

#include "engine/actions/Actions.h"
#include "engine/director/Director.h"
#include "engine/scene/Scene.h"
#include "features/social/chat/BroadcastMessageNode.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {

void SpeakerBanners::add(const ChatMessageData& line) {
    constexpr std::size_t kMostWaiting = 128;
    m_waiting.emplace(line.priority, line);
    if (m_waiting.size() > kMostWaiting) m_waiting.erase(std::prev(m_waiting.end()));
}

void SpeakerBanners::showNext() {
    constexpr float kGlobalZOrder = 1800;
    Scene* scene = Director::instance().runningScene();
    if (m_shown && m_shown->isRunning() && m_shown->getScene() == scene) return;
    // A kept town would bring it back, without the actions that end it.
    if (m_shown) std::exchange(m_shown, nullptr)->removeFromParent();
    const MainTownScene* town = MainTownScene::getSelf();
    if (m_waiting.empty() || !town || !scene || town->getScene() != scene) return;

    m_shown = BroadcastMessageNode::create(m_waiting.extract(m_waiting.begin()).mapped());
    const Size window = Director::instance().getWinSize();
    m_shown->setPosition(window.width * 0.5f, window.height * 0.8f);
    m_shown->runAction(
        actions::sequence({actions::delay(5.6f), actions::fadeOut(0.6f), actions::removeSelf()}));
    scene->addChild(m_shown);
    m_shown->setAllGlobalZOrder(kGlobalZOrder);
}

void SpeakerBanners::clear() {
    m_waiting.clear();
    if (m_shown) std::exchange(m_shown, nullptr)->removeFromParent();
}

}  // namespace Orvanta
