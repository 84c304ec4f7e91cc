#include "battle/world/scene/BattleTalks.h"

#include <filesystem>

#include "battle/actors/entity/EntityObject.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/model/GameWorld.h"
#include "battle/world/render/BattleArmatures.h"
#include "battle/world/render/GameWorldRender.h"
#include "battle/world/scene/BattleScreen.h"
#include "battle/world/scene/GameFrame.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/ScreenHelpers.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"

namespace Orvanta {

namespace {

constexpr const char* kTalkNode = "dramaTalkNode";
constexpr const char* kWindowNode = "interactionBlockNode";
constexpr const char* kTalkArm = "talkArm";
constexpr float kFontSize = 35;
constexpr float kSmallestFontSize = 21;
constexpr float kBarHeight = 90;
constexpr float kMarginInBar = 6;

Armature* addLooping(Node& parent, const char* name, const Vec2& position) {
    Armature* armature = createFightArmature(name);
    if (!armature) return nullptr;
    armature->getAnimation()->play(name);
    armature->setPosition(position);
    parent.addChild(armature, 2);
    return armature;
}

// Smaller when it would run out of its bar: translations are long.
OrvantaRichLabel* createLine(const std::string& text) {
    for (float size = kFontSize;; size -= 2) {
        auto* line = OrvantaRichLabel::create(text, TTFLabelHelper::getFontname(), size, phoneSize.width);
        if (size <= kSmallestFontSize || line->getContentSize().height <= kBarHeight - 2 * kMarginInBar)
            return line;
    }
}

Sprite* createMirrored(const char* file, bool isMirrored) {
    Sprite* sprite = createSprite(file);
    sprite->setScaleX(isMirrored ? -1 : 1);
    return sprite;
}

Node* createSpeechBubble(const std::string& text, const Color3B& color, bool fromRight) {
    Node* bubble = Node::create();
    Sprite* back = createMirrored("UI/FightUI/blockTalkBg.png", !fromRight);
    bubble->addChild(back);
    const Size size = back->getContentSize();
    Label* label = TTFLabelHelper::create(text, kFontSize, TextAlign::start, size.width - 80);
    label->setColor(color);
    label->setAnchorPoint({0, 0.5f});
    label->setPosition(80 - size.width / 2, 0);
    bubble->addChild(label, 1, "talkLabel");
    addLooping(*bubble, "WaitInput", {size.width / 2 - 130, 60 - size.height / 2});
    return bubble;
}

Armature* createPortrait(const BattleTalks::Portrait& speaker) {
    const std::string name = std::filesystem::path(speaker.armatureFile).stem();
    Armature* portrait = createBattleArmature(speaker.armatureFile, name);
    if (!portrait) return nullptr;
    portrait->setName(kTalkArm);
    portrait->setScale(speaker.scale.x, speaker.scale.y);
    portrait->getAnimation()->play(speaker.animation);
    portrait->getAnimation()->gotoAndPause(speaker.frame);
    return portrait;
}

}  // namespace

void BattleTalks::dramaTalk(const std::string& speakerName, const std::string& text) {
    m_dramaTalkSpeaker = speakerName;
    DramaManager::getGlobalDramaManager()->setWaittingForPrefix(WaittingForPrefix::TalkBubble);
    Node& talk = replaceNode(kTalkNode);
    OrvantaRichLabel* line = createLine(localizedLine(text));
    line->setPosition(phoneSize.width / 2, kBarHeight / 2);
    talk.addChild(line);
    addLooping(talk, "WaitInput", {phoneSize.width - 80, 15});

    const EntityObject* speaker = m_frame.getNPCByName(speakerName);
    if (Armature* bubble = speaker ? addLooping(talk, "Talk", {}) : nullptr) {
        bubble->setName(kTalkArm);
        placeBubble(*bubble, *speaker, {});
    }
    talk.setAllGlobalZOrder(kCoverZ);
}

void BattleTalks::endDramaTalk() {
    m_frame.removeChildByName(kTalkNode);
}

void BattleTalks::_updateTalkArm() {
    const Node* talk = m_frame.getChildByName(kTalkNode);
    Node* bubble = talk ? talk->getChildByName(kTalkArm) : nullptr;
    if (const EntityObject* speaker = bubble ? m_frame.getNPCByName(m_dramaTalkSpeaker) : nullptr)
        placeBubble(*bubble, *speaker, {speaker->getTalkNodeDx(), speaker->getTalkNodeDy()});
}

// Before the speaker's face; the offset counts in the direction in which it looks.
void BattleTalks::placeBubble(Node& bubble, const EntityObject& speaker, const Vec2& offset) const {
    const float side = speaker.getCurFaceDir() == LogicDir::Right ? 1 : -1;
    const Size body = speaker.getHitBox().size;
    const float distance = (body.width + bubble.getBoundingBox().size.width) / 2 + speaker.getCollisionDx();
    const Vec2 place =
        speaker.getPosition() + Vec2(side * distance, body.height * 0.8f + speaker.getCollisionDy());
    bubble.setPosition(m_frame.getWorld()->getRender()->convertPosToWorldPos(place) +
                       Vec2(side * offset.x, offset.y));
    bubble.setScaleX(side);
}

void BattleTalks::interactionTalk(const std::string& text, const Color3B& color, const Portrait& speaker) {
    Node& window = replaceNode(kWindowNode);
    const float width = phoneSize.width;
    const auto slideIn = [&](Node* node, int localZOrder, const Vec2& place, float seconds) {
        if (!node) return;
        node->setPosition(speaker.fromRight ? 1.5f * width : -0.5f * width, place.y);
        window.addChild(node, localZOrder);
        node->runAction(actions::moveTo(seconds, place));
    };
    slideIn(createSpeechBubble(text, color, speaker.fromRight), 0,
            {width / 2 + (speaker.fromRight ? -140 : 100), phoneSize.height - 160}, 0.5f);
    Sprite* back = createMirrored("UI/FightUI/UI_Fight_TalkCharBg.png", !speaker.fromRight);
    const Size size = back->getContentSize();
    slideIn(
        back, 1,
        {speaker.fromRight ? width - size.width / 2 : size.width / 2, size.height / 2 + speaker.position.y},
        0.3f);
    slideIn(createPortrait(speaker), 2, speaker.position, 0.3f);
    window.setAllGlobalZOrder(kCoverZ);
}

void BattleTalks::setInteractionTalkFace(const std::string& animation, int frame) {
    const Node* window = m_frame.getChildByName(kWindowNode);
    Armature* portrait = window ? window->getChild<Armature>(kTalkArm) : nullptr;
    if (!portrait) return;
    portrait->getAnimation()->play(animation);
    portrait->getAnimation()->gotoAndPause(frame);
}

void BattleTalks::endInteractionTalk() {
    m_frame.removeChildByName(kWindowNode);
}

Node& BattleTalks::replaceNode(const char* name) {
    m_frame.removeChildByName(name);
    Node* node = Node::create();
    m_frame.addChild(node, 0, name);
    return *node;
}

}  // namespace Orvanta
