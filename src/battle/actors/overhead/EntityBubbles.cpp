/*
 * Shows a fighter's speech and its picture bubbles, and keeps them at its head as it moves. Speech
 * goes through the entity's own talk node and has to pass a limit on how many talk at once.
 * Picture bubbles are kept here, one slot for each kind, and are added to the entity's parent.
 * update has to run as the fighter moves, since neither sort follows by itself.
 */
#include "battle/actors/overhead/EntityBubbles.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/entity/Surroundings.h"
#include "battle/actors/overhead/TalkBubble.h"
#include "battle/world/scene/GameFrame.h"
#include "config/tables/getWholeParam.h"

namespace Orvanta {
namespace {

constexpr float kTalkSeconds = 1.5f;
constexpr float kTalkScale = 1.2f;

TalkUI* createBubble(EntityBubbles::Kind kind, const std::string& content) {
    if (kind == EntityBubbles::Kind::talkImage) return TalkUI::createTalkUI(content);
    if (kind == EntityBubbles::Kind::thinkImage) return TalkUI::createThinkUI(content);
    return TalkUI::createThinkAnimUI(content);
}

}  // namespace

void EntityBubbles::talk(const std::string& text) {
    if (!m_entity.getParent() || !takeTurnToTalk()) return;
    m_entity.talk(text, talkOffsetX(), m_entity.getHitBox().size.height * std::fabs(m_entity.getScaleY()),
                  m_entity.getGlobalZOrder() + 1, kTalkSeconds, kTalkScale * talkSide());
}

bool EntityBubbles::takeTurnToTalk() {
    constexpr int kUsualLimit = 3;
    GameFrame* frame = GameFrame::s_pCurFrame;
    if (!frame) return true;
    const int limit = getWholeParam("maxTalkEntNumInScreen", 1);
    const int talking = frame->getCurTalkEntNumInScreen();
    // With a limit of 3, a fighter may talk while 0, 1 or 2 others do. A configured 0 means the
    // usual limit, not silence. Fighters off the screen are refused too, but don't add to the
    // count.
    if (talking >= (limit == 0 ? kUsualLimit : limit)) return false;
    if (m_entity.checkIsInScreen()) frame->setCurTalkEntNumInScreen(talking + 1);
    return true;
}

float EntityBubbles::talkSide() const {
    return screenXOf(m_entity) > screenSize().width / 2 ? -1 : 1;
}

float EntityBubbles::talkOffsetX() const {
    // The sign comes from the side alone, hence fabs on a scale that may be mirrored. A width of
    // 100 at scale -1.5 on the right half gives -60.
    return talkSide() * 0.4f * m_entity.getHitBox().size.width * std::fabs(m_entity.getScaleX());
}

void EntityBubbles::show(Kind kind, const std::string& content, const Vec2& offset, const Vec2& scale) {
    RefPtr<TalkUI>& bubble = bubbleOf(kind);
    // A second call for the same kind changes the content of the bubble that is there, so there is
    // never more than one of each.
    if (!bubble)
        bubble = createBubble(kind, content);
    else
        kind == Kind::thinkAnim ? bubble->playAnim(content) : bubble->setIcon(content);
    if (!bubble) return;

    if (m_entity.getParent() && !bubble->getParent()) m_entity.getParent()->addChild(bubble);
    bubble->setAllGlobalZOrder(m_entity.getGlobalZOrder() + 1);
    bubble->setOffset(offset);
    bubble->setScale(scale.x, scale.y);
    placeImageBubble(*bubble);
}

void EntityBubbles::end(Kind kind) {
    // The slot is emptied first, while the local reference keeps the bubble alive until it has
    // been removed.
    if (const RefPtr bubble = std::exchange(bubbleOf(kind), nullptr)) bubble->removeFromParent();
}

void EntityBubbles::endAll() {
    for (const Kind kind : {Kind::thinkImage, Kind::talkImage, Kind::thinkAnim}) end(kind);
}

void EntityBubbles::update() {
    if (m_entity.getTalkNode()) _updateTalkNodePos();
    for (const auto& bubble : m_bubbles)
        if (bubble) placeImageBubble(*bubble);
}

void EntityBubbles::_updateTalkNodePos() {
    auto* bubble = dynamic_cast<TalkBubble*>(m_entity.getTalkNode());
    if (!bubble) return;
    bubble->turn(kTalkScale * talkSide());
    bubble->setPosition(
        m_entity.getPositionX() + talkOffsetX() + m_entity.getTalkNodeDx(),
        m_entity.getPositionY() + m_entity.getHitBox().size.height + m_entity.getTalkNodeDy());
}

void EntityBubbles::placeImageBubble(TalkUI& bubble) {
    const Vec2 corner(
        m_entity.getCollisionDx() + m_entity.getCollisionWidth() / 2,
        m_entity.getCollisionHeight() + (m_entity.getCurArmtureDiffY() > 0 ? m_entity.getCollisionDy() : 0));
    // The corner is in the entity's own space, and a sibling needs it in the parent's, so the
    // entity's transform moves the bubble without scaling it.
    bubble.setPosition(m_entity.getNodeToParentTransform().apply(corner));
    bubble.setFlipped(m_entity.getCurFaceDir() == LogicDir::Left);
}

}  // namespace Orvanta
