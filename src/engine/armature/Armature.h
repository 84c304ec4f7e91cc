#pragma once

#include <memory>
#include <string>

#include "engine/armature/ArmatureAnimation.h"
#include "engine/base/RefVector.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Node.h"

namespace engine {

class Bone;
struct ArmatureData;
struct BoneInfo;

// An animated figure of bones. Its authored origin is (0, 0); until it first plays it draws forced displays
// only.
class Armature : public Node {
public:
    // Null for an unknown name, with a log line.
    static Armature* create(const std::string& name);
    Armature();
    ~Armature() override;
    using Node::init;
    virtual bool init(const std::string& name);

    ArmatureAnimation* getAnimation() const { return m_animation.get(); }
    const std::shared_ptr<const ArmatureData>& getArmatureData() const { return m_data; }

    // Null when absent.
    Bone* getBone(const std::string& name) const;
    // File order, later ones appended.
    const RefVector<Bone>& getBones() const { return m_bones; }
    // Posed at once; an unknown or empty parent name makes it a top bone.
    void addBone(Bone* bone, const std::string& parentName);
    void removeBone(Bone* bone, bool withChildBones = true);

    // On every skin.
    void setBlend(Blend blend);

    // Subclasses call the base, then do their own step.
    void update(float dt) override;
    void onEnter() override;
    void onExit() override;
    // Skins and armatures shown in the present pose, in the parent's space.
    Rect getBoundingBox() const override;
    void setGlobalZOrder(float order) override;

protected:
    // The authored origin is no corner of the box.
    Vec2 anchorInPoints() const override { return Node::anchorInPoints() + m_restBox.origin; }
    void onChildRemoved(Node& child) override;

private:
    friend class ArmatureAnimation;
    friend class Bone;

    void addDataBone(const BoneInfo& info);
    // Of the bones that the data name; null when it was removed.
    Bone* getDataBone(std::size_t index) const { return m_dataBones[index]; }
    // Brings the places of all bones up to date.
    void placeBones() const;
    Rect shownBox() const;
    bool hasPlayed() const { return m_played; }
    void startMovement();
    void updateDisplays();

    std::shared_ptr<const ArmatureData> m_data;
    std::unique_ptr<ArmatureAnimation> m_animation;
    RefVector<Bone> m_bones;
    std::vector<Bone*> m_dataBones;
    Rect m_restBox;
    bool m_played = false;
    mutable bool m_bonesPlaced = false;
};

}  // namespace engine
