#pragma once

#include <string>
#include <vector>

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
    ~Bone() override;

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
    int getDisplayCount() const { return static_cast<int>(m_displays.size()); }
    // Null also for a display that the game has taken away.
    Node* getDisplay(int index) const;
    Node* getShownDisplay() const { return getDisplay(m_displayIndex); }
    int getShownDisplayIndex() const { return m_displayIndex; }
    // -1 hides. With force, movements no longer switch this bone's display until a call without it.
    void changeDisplayByIndex(int index, bool force);
    std::string getDisplayPictureName(int index) const;
    // Reloads the picture, for this armature only.
    void setDisplayPictureName(int index, const std::string& name);

    AffineTransform getNodeToParentTransform() const override { return getArmatureTransform(); }
    Color4B getDisplayedColor(const Color4B& parents) const override;
    // Its displays take it too.
    void setGlobalZOrder(float order) override;

protected:
    void onMoved() override;
    void onChildRemoved(Node& child) override;

private:
    friend class Armature;
    friend class ArmatureAnimation;

    // Begins a movement's hold on the bone: the display is the movement's again.
    void startMovement();
    void setMovement(const KeyFrame& pose);
    void updatePose();
    AffineTransform ownTransform() const;
    // Only what is shown stands in the tree.
    void updateDisplay();

    Armature* m_armature = nullptr;
    Bone* m_parentBone = nullptr;
    RefVector<Bone> m_childBones;

    BoneData m_rest;
    KeyFrame m_movement;
    AffineTransform m_pose;   // rest and movement
    AffineTransform m_place;  // in the armature, when that has placed its bones
    bool m_isMoved = false;   // has a node transform of its own
    int m_poseZOrder = 0;
    bool m_ignoresMovement = false;

    RefVector<Node> m_displays;
    Node* m_shown = nullptr;  // in the tree
    int m_displayIndex = 0;
    bool m_forced = false;
};

}  // namespace engine
