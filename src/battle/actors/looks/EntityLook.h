#pragma once

#include <array>
#include <map>
#include <memory>
#include <string>
#include "engine/base/RefPtr.h"

namespace engine {
class Armature;
class Bone;
}  // namespace engine

namespace Orvanta {

class EntityObject;
class SkillObject;
class SkinPiece;
class VisualEffect;
class VisualEffectManager;

// What an entity wears, the face that it makes, and the visual effects that it sends out.
class EntityLook {
public:
    // The choices of an armature, as tables and scripts give them.
    static constexpr int kMainRender = 0;
    static constexpr int kRiderRender = 1;

    explicit EntityLook(EntityObject& entity);
    ~EntityLook();

    // Notes the eyes and the mouth of this armature, and what they show now.
    void findFaceBones(const Armature& armature);
    void changeEmotion(const std::string& leftEye, const std::string& rightEye, const std::string& mouth);
    // A part that isn't restored shows nothing.
    void restoreEmotion(bool leftEye, bool rightEye, bool mouth);

    void changePartSkin(const std::string& partName, const std::string& skinName, int armatureChoice);
    // A piece of the player's own.
    void changeEquip(int equipInstanceId);
    // Any piece, by the id of its record.
    void changeEquipByInfoId(const std::string& equipId);
    // The bones of an NPC take the global z-orders of its record.
    void setBoneGlobalZOrder();

    // Null for an unknown id, or when the bone or skill that it needs is missing. An effect that is handed to
    // no manager (null: the battle's) ends with this turn, unless the caller keeps it.
    VisualEffect* createVisualEffectById(const std::string& id, SkillObject* skill = nullptr,
                                         bool addToManager = true, VisualEffectManager* manager = nullptr,
                                         const std::string& boneName = {});
    // Those of the battle's manager on the entity and on its bones.
    void clearVisualEffectOnBody();

private:
    struct FacePart {
        void show(const std::string& picture) const;

        RefPtr<Bone> bone;
        std::string defaultPicture;
    };

    FacePart* findFacePart(const std::string& boneName);
    void dress(Bone& bone, const SkinPiece& piece);
    VisualEffectManager& managerOfPart(const std::string& partName);

    EntityObject& m_entity;
    // Left eye, right eye, mouth.
    std::array<FacePart, 3> m_face;
    std::map<std::string, std::unique_ptr<VisualEffectManager>> m_equipEffectManagers;
};

}  // namespace Orvanta
