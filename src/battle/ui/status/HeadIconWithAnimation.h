#pragma once

#include "engine/scene/Layer.h"

namespace engine {
class Armature;
class Bone;
}  // namespace engine

namespace Orvanta {

class EntityObject;
struct AnimationFrameInfo;
struct BaseEntityInfo;
struct OfflineOppEntData;

namespace Protocols {
struct PlayerInfo;
}

// A portrait that moves like its character: the figure itself, clipped and with only some bones shown.
class HeadIconWithAnimation : public Layer {
public:
    // Each is null for a character that is unknown, or has no head for this use.
    static HeadIconWithAnimation* create(int charInstanceId, const std::string& usage);
    static HeadIconWithAnimation* createByNetworkInfo(const Protocols::PlayerInfo* info,
                                                      const std::string& usage);
    static HeadIconWithAnimation* createByOfflineData(const OfflineOppEntData* opponent,
                                                      const std::string& usage);
    // Of an NPC or a character.
    static HeadIconWithAnimation* createByNpcInfoId(const std::string& id, const std::string& usage);

    HeadIconWithAnimation();
    ~HeadIconWithAnimation() override;
    using Layer::init;
    bool init(const BaseEntityInfo* info, const std::string& usage,
              const std::function<EntityObject*()>& createEntity);

    // Bones that stand out of the frame lie one higher.
    void setAllGlobalZOrder(float order) override;
    void playAnimation(const std::string& name, int loop);

private:
    void showListedBones();

    const AnimationFrameInfo* m_headInfo = nullptr;
    RefPtr<EntityObject> m_entity;
    Armature* m_render = nullptr;
};

void setBoneVisibleRecursion(Bone* bone);

}  // namespace Orvanta
