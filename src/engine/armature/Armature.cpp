/*
 * Builds a figure from its loaded data, keeps its bones in order and measures what they show. init
 * makes one bone for each data entry and fixes the rest box; later bones can come and go through
 * addBone and removeBone. On stage, a scheduler clock calls update, which passes scaled time to
 * the animation, and that poses the bones. Bone places are computed on demand by placeBones and
 * stay valid until m_bonesPlaced is cleared. m_bones lists the present bones, while m_dataBones
 * keeps the numbering of the data for the animation tracks.
 */
#include "engine/armature/Armature.h"

#include "engine/armature/ArmatureData.h"
#include "engine/armature/ArmatureDataManager.h"
#include "engine/armature/Bone.h"
#include "engine/armature/Skin.h"
#include "engine/base/Missing.h"
#include "engine/director/Scheduler.h"

namespace engine {
namespace {

// Empty boxes don't count.
void include(Rect& box, const Rect& part) {
    if (part.size == Size()) return;
    // An empty box still has an origin, and a union with it could stretch the result to a point
    // where nothing is drawn.
    box = box.size == Size() ? part : box.unionWithRect(part);
}

}  // namespace

Armature* Armature::create(const std::string& name) {
    return createObject<Armature>(name);
}

Armature::Armature() : m_animation(std::make_unique<ArmatureAnimation>(*this)) {}

Armature::~Armature() {
    // Others may still hold a bone, so its pointers back into the figure are cleared.
    for (const auto& bone : m_bones) {
        bone->m_armature = nullptr;
        bone->m_parentBone = nullptr;
    }
}

bool Armature::init(const std::string& name) {
    m_data = ArmatureDataManager::instance().getData(name);
    if (!m_data) {
        reportMissing("No armature: " + name);
        return false;
    }
    // Set before the bones are made, as addDataBone puts the name into its reports.
    setName(name);
    m_bones.reserve(m_data->bones.size());
    for (const BoneInfo& info : m_data->bones) addDataBone(info);

    m_restBox = shownBox();
    // Scales are computed from the size.
    m_restBox.size = Size(std::max(m_restBox.size.width, 1.f), std::max(m_restBox.size.height, 1.f));
    setContentSize(m_restBox.size);
    // Puts the anchor on the authored origin. A box from (-50, -20) of size 100 x 200 gives (0.5,
    // 0.1), which is 50 and 20 points from its corner; anchorInPoints adds the box origin and
    // arrives at (0, 0).
    setAnchorPoint({-m_restBox.origin.x / m_restBox.size.width, -m_restBox.origin.y / m_restBox.size.height});
    return true;
}

void Armature::addDataBone(const BoneInfo& info) {
    Bone* bone = Bone::create(info.name);
    for (const DisplayData& display : info.displays) {
        Skin* skin = Skin::create(display.pictureName);
        if (!skin) {
            reportMissing("armature " + getName() + ": no picture " + display.pictureName);
            // A missing picture still gets a skin, because key frames name displays by number and
            // the later ones would move up.
            skin = Skin::create("");
        }
        skin->setAnchorPoint(display.anchor);
        skin->setSkinData(display.transform);
        bone->addDisplay(skin, bone->getDisplayCount());
    }
    bone->setBoneData(info.rest);
    addBone(bone, info.parent);
    // The position here is the index that tracks use, so each data entry must add exactly one
    // bone, in order.
    m_dataBones.push_back(bone);
}

Bone* Armature::getBone(const std::string& name) const {
    for (const auto& bone : m_bones)
        if (bone->getName() == name) return bone;
    return nullptr;
}

void Armature::addBone(Bone* bone, const std::string& parentName) {
    if (!bone) return;
    // Looked up before the bone joins the list, so a parent has to be added before its children.
    // The first bone of that name wins.
    Bone* parent = parentName.empty() ? nullptr : getBone(parentName);
    addProtectedChild(bone, bone->getLocalZOrder());
    m_bones.pushBack(bone);
    bone->m_armature = this;
    bone->m_parentBone = parent;
    if (parent) parent->m_childBones.pushBack(bone);
    m_bonesPlaced = false;
    bone->updateDisplay();
}

void Armature::removeBone(Bone* bone, bool withChildBones) {
    if (!bone || bone->m_armature != this) return;
    // A copy, because onChildRemoved empties the list of the bone while it is being removed.
    const RefVector<Bone> children = bone->m_childBones;
    bone->removeFromParent();
    if (withChildBones)
        for (const auto& child : children) removeBone(child);
}

// However it is taken away, the bone forgets its armature.
void Armature::onChildRemoved(Node& child) {
    auto* bone = dynamic_cast<Bone*>(&child);
    if (!bone || bone->m_armature != this) return;
    // The slot is set to null instead of erased, so that the track indices of the other bones stay
    // right.
    std::replace(m_dataBones.begin(), m_dataBones.end(), bone, static_cast<Bone*>(nullptr));
    if (bone->m_parentBone) bone->m_parentBone->m_childBones.eraseObject(bone);
    // Children that stay behind become top bones.
    for (const auto& below : bone->m_childBones) below->m_parentBone = nullptr;
    bone->m_childBones.clear();
    bone->m_parentBone = nullptr;
    bone->m_armature = nullptr;
    bone->updateDisplay();
    // Comes after the other uses of the bone, since it may drop a reference that keeps it alive.
    m_bones.eraseObject(bone);
    m_bonesPlaced = false;
}

// Parents stand before their children.
void Armature::placeBones() const {
    if (m_bonesPlaced) return;
    m_bonesPlaced = true;
    for (const auto& bone : m_bones) {
        // One pass is enough: the place of the parent is already new when a child multiplies its
        // own transform onto it.
        const AffineTransform own = bone->ownTransform();
        bone->m_place = bone->m_parentBone ? bone->m_parentBone->m_place * own : own;
    }
}

void Armature::startMovement() {
    m_played = true;
    for (Bone* bone : m_dataBones)
        if (bone) bone->startMovement();
}

// Displays that enter the stage may add or remove bones.
void Armature::updateDisplays() {
    const RefPtr<Armature> held(this);
    // Counts by index and reads the size each time, since a change to the list would break an
    // iterator. The two references keep the armature and the present bone alive meanwhile.
    for (std::size_t i = 0; i < m_bones.size(); ++i) {
        const RefPtr<Bone> bone = m_bones.at(i);
        bone->updateDisplay();
    }
}

void Armature::setBlend(Blend blend) {
    // Reaches hidden displays too, but leaves armatures used as displays as they are.
    for (const auto& bone : m_bones)
        for (int i = 0; i < bone->getDisplayCount(); ++i)
            if (auto* skin = dynamic_cast<Skin*>(bone->getDisplay(i))) skin->setBlend(blend);
}

void Armature::setGlobalZOrder(float order) {
    if (isGlobalZOrderLocked()) return;
    Node::setGlobalZOrder(order);
    for (const auto& bone : m_bones) bone->setGlobalZOrder(order);
}

void Armature::update(float dt) {
    m_animation->update(dt * getUpdateTimeScale());
}

void Armature::onEnter() {
    const bool wasRunning = isRunning();
    Node::onEnter();
    // Only the change to running adds a clock, so entering twice doesn't make the figure step
    // twice.
    if (isRunning() && !wasRunning) scheduler().addClock([this](float dt) { update(dt); }, *this);
}

void Armature::onExit() {
    if (isRunning()) scheduler().removeClock(*this);
    Node::onExit();
}

Rect Armature::shownBox() const {
    Rect box;
    for (const auto& bone : m_bones) {
        const Node* display = bone->getShownDisplay();
        if (!display || !display->isVisible() || !bone->isVisible()) continue;
        // The box of a nested armature already includes its own transform, so only that of the
        // bone is applied. A skin gives its bare content size and needs both.
        if (dynamic_cast<const Armature*>(display))
            include(box, bone->getArmatureTransform().apply(display->getBoundingBox()));
        else if (dynamic_cast<const Skin*>(display) && display->getContentSize() != Size())
            include(box, (bone->getArmatureTransform() * display->getNodeToParentTransform())
                             .apply(Rect(Vec2(), display->getContentSize())));
    }
    return box;
}

Rect Armature::getBoundingBox() const {
    Rect box = m_played ? shownBox() : m_restBox;
    // A pose that shows nothing falls back to the rest box, so the figure keeps a usable size.
    if (box.size == Size()) box = m_restBox;
    return getNodeToParentTransform().apply(box);
}

}  // namespace engine
