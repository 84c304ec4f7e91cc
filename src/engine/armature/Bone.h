#pragma once

#include <string>

#include "engine/armature/ArmatureData.h"
#include "engine/base/RefVector.h"
#include "engine/scene/Node.h"

namespace engine {

class Armature;

// One bone of an armature, with the displays it can show. Pose = parent bone x own transform x (rest
// transform + the movement's offsets). Hiding it hides its displays, not its child bones.
class Bone : public Node {
public:
    static Bone* create(const std::string& name);

    // Null while detached, also after the armature's end.
    Armature* getArmature() const { return m_armature; }
    Bone* getParentBone() const { return m_parentBone; }
    const RefVector<Bone>& getChildBones() const { return m_childBones; }

    // The rest transform of this armature's bone only; movements add to it.
    const BoneData& getBoneData() const { return m_rest; }
    void setBoneData(const BoneData& data);
    void setIgnoresMovement(bool ignores);
    // In armature space, right after every `play` and step.
    Vec2 getArmaturePosition() const;
    AffineTransform getArmatureTransform() const;
    // Movement alpha times the bone's own.
    int getShownAlpha() const;

    // Displays: skins, armatures, labels, any node. A taken index is replaced, one past the end appends.
    void addDisplay(Node* display, int index);
    void removeDisplay(int index);
    int getDisplayCount() const;
    Node* getDisplay(int index) const;
    Node* getShownDisplay() const;
    int getShownDisplayIndex() const;
    // -1 hides. With force, movements no longer switch this bone's display until a call without it.
    void changeDisplayByIndex(int index, bool force);
    std::string getDisplayPictureName(int index) const;
    // Reloads the picture, for this armature only.
    void setDisplayPictureName(int index, const std::string& name);

private:
    friend class Armature;

    Armature* m_armature = nullptr;
    Bone* m_parentBone = nullptr;
    RefVector<Bone> m_childBones;
    BoneData m_rest;
};

}  // namespace engine
