/*
 * Combines a bone's rest transform with the offsets of the running movement, and keeps at most one
 * of its displays in the scene tree. Changes to the rest, the movement or the node's own transform
 * mark the armature's bones as not placed; asking for a transform makes the armature place them.
 * Display changes set an index first and then go through `updateDisplay`, which swaps the node in
 * the tree.
 */
#include "engine/armature/Bone.h"

#include "engine/armature/Armature.h"
#include "engine/armature/Skin.h"

namespace engine {

Bone* Bone::create(const std::string& name) {
    Bone* bone = createObject<Bone>();
    bone->setName(name);
    return bone;
}

Bone::~Bone() {
    // Children may be held elsewhere and live on; their plain pointer to this bone would dangle.
    for (const auto& child : m_childBones) child->m_parentBone = nullptr;
}

void Bone::setBoneData(const BoneData& data) {
    m_rest = data;
    updatePose();
}

void Bone::setIgnoresMovement(bool ignores) {
    m_ignoresMovement = ignores;
    // Drops the offsets and colour of the current movement, so the bone goes back to its rest at
    // once.
    if (ignores) m_movement = KeyFrame();
    updatePose();
}

void Bone::startMovement() {
    if (m_ignoresMovement) return;
    m_movement = KeyFrame();
    if (!m_forced) m_displayIndex = 0;
    updatePose();
}

void Bone::setMovement(const KeyFrame& pose) {
    if (m_ignoresMovement) return;
    // Compared with the movement's last display, not with the shown one: a display that the game
    // chose without force stays until the movement itself switches.
    const bool switches = pose.display != m_movement.display;
    m_movement = pose;
    updatePose();
    if (!switches || m_forced) return;
    m_displayIndex = pose.display;
    updateDisplay();
}

void Bone::updatePose() {
    const BoneData& offset = m_movement.offset;
    const BoneData sum{m_rest.x + offset.x,           m_rest.y + offset.y,
                       m_rest.scaleX * offset.scaleX, m_rest.scaleY * offset.scaleY,
                       m_rest.skewX + offset.skewX,   m_rest.skewY + offset.skewY,
                       m_rest.zOrder + offset.zOrder};
    m_pose = sum.transform();
    if (m_armature) m_armature->m_bonesPlaced = false;
    // Most poses leave the order alone, and the node is then not asked to sort again.
    if (sum.zOrder == m_poseZOrder) return;
    m_poseZOrder = sum.zOrder;
    setLocalZOrder(sum.zOrder);
}

void Bone::onMoved() {
    m_isMoved = true;
    if (m_armature) m_armature->m_bonesPlaced = false;
}

AffineTransform Bone::ownTransform() const {
    // The node's own transform is left out until something has moved the node, which saves a
    // product for bones that only follow their movement.
    return m_isMoved ? Node::getNodeToParentTransform() * m_pose : m_pose;
}

AffineTransform Bone::getArmatureTransform() const {
    if (!m_armature) return ownTransform();
    m_armature->placeBones();
    return m_place;
}

Vec2 Bone::getArmaturePosition() const {
    const AffineTransform transform = getArmatureTransform();
    return {transform.tx, transform.ty};
}

int Bone::getShownAlpha() const {
    // Both are out of 255: 128 and 128 give 64.
    return m_movement.color.a * getOpacity() / 255;
}

Color4B Bone::getDisplayedColor(const Color4B& parents) const {
    const Color4B own = Node::getDisplayedColor(parents);
    const Color4B& moved = m_movement.color;
    return {own.r * moved.r / 255, own.g * moved.g / 255, own.b * moved.b / 255, own.a * moved.a / 255};
}

void Bone::addDisplay(Node* display, int index) {
    if (!display || index < 0) return;
    // Other nodes keep theirs until the bone's is set.
    if (dynamic_cast<Skin*>(display) || dynamic_cast<Armature*>(display))
        display->setAllGlobalZOrder(getGlobalZOrder());
    if (index < getDisplayCount())
        m_displays.replace(static_cast<std::size_t>(index), display);
    else
        m_displays.pushBack(display);
    updateDisplay();
}

void Bone::removeDisplay(int index) {
    if (index < 0 || index >= getDisplayCount()) return;
    // Holds the node while it leaves the list, since `updateDisplay` still has to take it out of
    // the tree.
    const RefPtr<Node> kept = getDisplay(index);
    m_displays.erase(static_cast<std::size_t>(index));
    // Later displays move down by one. With 2 shown, removing 0 makes the index 1, the same node;
    // removing the shown one hides the bone's display.
    if (index < m_displayIndex)
        --m_displayIndex;
    else if (index == m_displayIndex)
        m_displayIndex = -1;
    updateDisplay();
}

Node* Bone::getDisplay(int index) const {
    return index >= 0 && index < getDisplayCount() ? m_displays.at(static_cast<std::size_t>(index)) : nullptr;
}

void Bone::changeDisplayByIndex(int index, bool force) {
    m_displayIndex = index;
    m_forced = force;
    updateDisplay();
}

void Bone::updateDisplay() {
    // Before the first movement nothing is shown, unless the display was forced.
    const bool visible = m_armature && (m_forced || m_armature->hasPlayed());
    Node* display = visible ? getShownDisplay() : nullptr;
    if (display == m_shown) return;
    // `m_shown` is cleared before the removal, so that `onChildRemoved` doesn't take it for the
    // game's doing and empty the slot.
    if (Node* old = std::exchange(m_shown, nullptr)) old->removeFromParent(false);
    m_shown = display;
    if (display) addProtectedChild(display);
}

// The game took the shown display away; its index stays empty.
void Bone::onChildRemoved(Node& child) {
    if (&child != m_shown) return;
    m_shown = nullptr;
    const std::ptrdiff_t index = m_displays.getIndex(&child);
    // The slot is emptied rather than erased, which keeps the indices of the other displays valid.
    if (index >= 0) m_displays.replace(static_cast<std::size_t>(index), nullptr);
}

std::string Bone::getDisplayPictureName(int index) const {
    const auto* skin = dynamic_cast<const Skin*>(getDisplay(index));
    return skin ? skin->getPictureName() : "";
}

void Bone::setDisplayPictureName(int index, const std::string& name) {
    if (auto* skin = dynamic_cast<Skin*>(getDisplay(index))) skin->setPictureName(name);
}

void Bone::setGlobalZOrder(float order) {
    if (isGlobalZOrderLocked()) return;
    Node::setGlobalZOrder(order);
    // Hidden displays take the order too, so it is right when they are shown later. Emptied slots
    // are null.
    for (const auto& display : m_displays)
        if (display) display->setAllGlobalZOrder(order);
}

}  // namespace engine
