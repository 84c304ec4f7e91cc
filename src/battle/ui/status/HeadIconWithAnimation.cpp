#include "battle/ui/status/HeadIconWithAnimation.h"

#include "battle/actors/EntityCreateHelper.h"
#include "battle/actors/entity/EntityObject.h"
#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "core/layout/NodeHelpers.h"
#include "core/layout/ScreenHelpers.h"
#include "engine/armature/Bone.h"
#include "engine/render/ClippingNode.h"
#include "engine/render/Sprite.h"
#include "modes/pvp/live/MultiPlayObject.h"
#include "modes/pvp/live/PlayerInfo.h"
#include "record/GameRecord.h"
#include "record/types/OfflineOppEntData.h"

namespace Orvanta {
namespace {

const BaseEntityInfo* findCharacter(const std::string& id) {
    return ConfigDataManager::getInstance()->getCharacterEntInfoById(id);
}

void visitWithDescendants(Bone& bone, const std::function<void(Bone&)>& visit) {
    visit(bone);
    for (Bone* child : bone.getChildBones()) visitWithDescendants(*child, visit);
}

}  // namespace

HeadIconWithAnimation* HeadIconWithAnimation::create(int charInstanceId, const std::string& usage) {
    const CharacterData* character =
        findRecord(GameRecord::getInstance()->m_characterDataMap, charInstanceId);
    if (!character) return nullptr;
    return createObject<HeadIconWithAnimation>(findCharacter(character->m_infoId), usage, [&] {
        return EntityCreateHelper::createPlayerByRoleData(character,
                                                          usage + "_" + std::to_string(charInstanceId), true);
    });
}

HeadIconWithAnimation* HeadIconWithAnimation::createByNetworkInfo(const Protocols::PlayerInfo* info,
                                                                  const std::string& usage) {
    if (!info) return nullptr;
    return createObject<HeadIconWithAnimation>(findCharacter(info->characterId), usage, [&] {
        return EntityCreateHelper::createPlayerByNetworkInfo(info, usage + "_network");
    });
}

HeadIconWithAnimation* HeadIconWithAnimation::createByOfflineData(const OfflineOppEntData* opponent,
                                                                  const std::string& usage) {
    if (!opponent) return nullptr;
    return createObject<HeadIconWithAnimation>(findCharacter(opponent->charData.m_infoId), usage, [&] {
        return EntityCreateHelper::createArenaEntity(opponent);
    });
}

HeadIconWithAnimation* HeadIconWithAnimation::createByNpcInfoId(const std::string& id,
                                                                const std::string& usage) {
    const BaseEntityInfo* npc = ConfigDataManager::getInstance()->getNPCEntInfoById(id);
    return createObject<HeadIconWithAnimation>(npc ? npc : findCharacter(id), usage, [&] {
        return npc ? EntityCreateHelper::createNpcById(id, usage + id, 1)
                   : EntityCreateHelper::createSetInfoIdPlayer(id, usage + id, 1);
    });
}

HeadIconWithAnimation::HeadIconWithAnimation() = default;

HeadIconWithAnimation::~HeadIconWithAnimation() {
    if (m_entity) m_entity->dispose(true);
}

bool HeadIconWithAnimation::init(const BaseEntityInfo* info, const std::string& usage,
                                 const std::function<EntityObject*()>& createEntity) {
    const auto& heads = ConfigDataManager::getInstance()->m_animationHeadInfoMap;
    const AnimationHeadInfo* head = info ? findRecord(heads, info->visual.SourceFile) : nullptr;
    m_headInfo = head ? findRecord(head->frames, usage) : nullptr;
    m_entity = m_headInfo ? createEntity() : nullptr;
    if (!m_entity) return false;
    m_entity->setFaceDir(LogicDir::Right);

    Sprite* stencil = createSprite(m_headInfo->clip);
    ClippingNode* clipNode = ClippingNode::create(stencil);
    clipNode->setAlphaThreshold(0.1f);
    setContentSize(stencil->getContentSize());
    addChild(clipNode);

    m_render = m_entity->getMainRender();
    clipNode->addChild(m_render);
    m_render->setPosition(m_headInfo->posX, m_headInfo->posY);
    m_render->setScale(m_headInfo->scaleX, m_headInfo->scaleY);
    playAnimation(m_headInfo->initAct, -1);
    showListedBones();
    setAllGlobalZOrder(kBattleUiZOrder);
    setAnchorPoint({0, 0});
    return true;
}

void HeadIconWithAnimation::showListedBones() {
    for (Bone* bone : m_render->getBones()) bone->setVisible(false);
    for (const auto& [name, look] : m_headInfo->bones) {
        Bone* bone = m_render->getBone(name);
        if (bone) bone->setVisible(true);
        if (bone && look.isRecursion) setBoneVisibleRecursion(bone);
    }
}

void HeadIconWithAnimation::setAllGlobalZOrder(float order) {
    Layer::setAllGlobalZOrder(order);
    const auto raise = [order](Bone& bone) { bone.setAllGlobalZOrder(order + 1); };
    for (const auto& [name, look] : m_headInfo->bones) {
        Bone* bone = look.isOut ? m_render->getBone(name) : nullptr;
        if (!bone) continue;
        if (look.isRecursion)
            visitWithDescendants(*bone, raise);
        else
            raise(*bone);
    }
}

void HeadIconWithAnimation::playAnimation(const std::string& name, int loop) {
    m_render->getAnimation()->play(name, -1, loop);
}

void setBoneVisibleRecursion(Bone* bone) {
    visitWithDescendants(*bone, [](Bone& each) { each.setVisible(true); });
}

}  // namespace Orvanta
