/*
 * Runs a chest through closed, opening, open and closing, where the end of an animation brings the
 * next resting state. The chest that was the last to finish opening holds the static
 * s_currentOpened, and only the holder counts down to its own closing. When another chest finishes
 * opening, it closes the holder and takes the pointer over. The pointer owns nothing, so a holder
 * clears it when it leaves the scene or is destroyed.
 */
#include "stages/chapters/StageChestNode.h"

#include "core/labels/TTFLabelHelper.h"
#include "core/labels/getRarityColor.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/NodeHelpers.h"
#include "engine/armature/Armature.h"
#include "engine/armature/Bone.h"
#include "engine/director/Director.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Layer.h"
#include "engine/text/Label.h"
#include "engine/ui/Button.h"

namespace Orvanta {

namespace {

constexpr float kOpenSeconds = 3;
constexpr float kOpenWidth = 130;

}  // namespace

StageChestNode::~StageChestNode() {
    giveUpTurn();
}

bool StageChestNode::init(const DataItem& item) {
    m_armature = loadArmature("UI/StageChoose/DituJiangli/DituJiangli.csb", "DituJiangli");
    if (!m_armature) return false;
    m_armature->getAnimation()->play("Idle");
    showItem(item);

    Button* button = Button::create();
    button->setName("chestBtn");
    button->setContentSize({40, 80});
    button->setAnchorPoint({1, 0});
    button->addChild(m_armature);
    button->addClickEventListener([this](Ref*) { toggle(); });
    addChild(button);
    scheduleUpdate();
    return true;
}

void StageChestNode::onEnter() {
    Node::onEnter();
    checkDir();
}

void StageChestNode::onExit() {
    giveUpTurn();
    Node::onExit();
}

void StageChestNode::update(float dt) {
    if (s_currentOpened != this || m_closeTimer <= 0) return;
    m_closeTimer -= dt;
    if (m_closeTimer <= 0) closeChest();
}

void StageChestNode::checkDir() {
    // A map that slides in is still beside the screen: what counts is where it will stand.
    float x = 0;
    // Adds up the offsets of the parents below the Layer and leaves out the Layer's own, which a
    // slide changes.
    for (const Node* node = this; node && !dynamic_cast<const Layer*>(node); node = node->getParent())
        x = node->getNodeToParentTransform().apply(Vec2(x, 0)).x;
    // A chest that is already mirrored stays so, or entering again would turn its texts back. On a
    // screen 1136 wide, x = 1000 ends at 1130 and stays, while x = 1010 ends at 1140 and flips.
    if (getScaleX() < 0 || x + kOpenWidth <= Director::instance().getWinSize().width) return;
    setScaleX(-1);
    setPositionX(-40);
    // Mirrored a second time, the name and the picture read the right way round.
    for (Node* readable : std::initializer_list<Node*>{m_nameLabel, m_icon})
        readable->setScaleX(-readable->getScaleX());
}

void StageChestNode::closeChest() {
    // A tap can close the chest while its timer still runs; the timer's later call then ends here.
    if (m_state != State::opening && m_state != State::open) return;
    m_state = State::closing;
    playToEnd(*m_armature, "Close", [this] {
        m_state = State::closed;
        m_armature->getAnimation()->play("Idle");
        giveUpTurn();
    });
}

void StageChestNode::showItem(const DataItem& item) {
    m_icon = Sprite::create();
    m_icon->setPicture(item.itemIcon);
    scaleToFit(m_icon, m_icon->getContentSize(), {80, 80});
    m_armature->getBone("Picture")->addDisplay(m_icon, 1);

    m_nameLabel = TTFLabelHelper::create(item.itemName, 20, TextAlign::start, 0);
    m_nameLabel->enableOutline({0, 0, 0}, 3);
    m_nameLabel->setTextColor(Color4B(getRarityColor(item.itemRarity)));
    m_armature->getBone("Word")->addDisplay(m_nameLabel, 0);
}

void StageChestNode::toggle() {
    if (m_state == State::closed) {
        m_state = State::opening;
        playToEnd(*m_armature, "Open", [this] { stayOpen(); });
    } else if (m_state == State::open) {
        closeChest();
    }
}

void StageChestNode::stayOpen() {
    m_state = State::open;
    m_armature->getAnimation()->play("OpenIdle");
    if (s_currentOpened && s_currentOpened != this) s_currentOpened->closeChest();
    s_currentOpened = this;
    m_closeTimer = kOpenSeconds;
}

void StageChestNode::giveUpTurn() {
    // A chest that was pushed aside ends its closing after the next one took the pointer, and must
    // not clear it.
    if (s_currentOpened == this) s_currentOpened = nullptr;
}

}  // namespace Orvanta
