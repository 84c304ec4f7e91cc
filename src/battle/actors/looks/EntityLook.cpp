#include "battle/actors/looks/EntityLook.h"

#include "battle/actors/entity/EntityObject.h"
#include "battle/actors/looks/SkinPiece.h"
#include "battle/actors/skills/SkillObject.h"
#include "battle/actors/visuals/BoneVisualEffectRender.h"
#include "battle/actors/visuals/EquipVisualEffectUpdator.h"
#include "battle/actors/visuals/NormalVisualEffectRender.h"
#include "battle/actors/visuals/VisualEffectManager.h"
#include "battle/actors/visuals/WorldBySkillVisualEffect.h"
#include "config/ConfigDataManager.h"
#include "core/base/FindRecord.h"
#include "core/base/Logging.h"
#include "engine/armature/Skin.h"
#include "engine/base/StepTimer.h"
#include "player/rules/RuleNames.h"
#include "record/GameRecord.h"

namespace Orvanta {
namespace {

constexpr const char* kFaceBones[] = {"LEYEBone", "REYEBone", "MOUTHBone"};
constexpr char kHairBone[] = "HAIRBone";
constexpr char kNothing[] = "null";

ConfigDataManager& config() {
    return *ConfigDataManager::getInstance();
}

bool mentions(const std::string& name, const char* part) {
    return name.find(part) != std::string::npos;
}

const BaseEntityInfo* recordOf(const EntityObject& entity) {
    if (const NPCEntInfo* npc = config().getNPCEntInfoById(entity.getEntId())) return npc;
    return config().getCharacterEntInfoById(entity.getEntId());
}

bool hasLook(const EquipBaseDataInfo* equip) {
    return equip && equip->ApartName != kNothing && equip->SkinId != kNothing;
}

// A piece for several jobs has a skin for each.
bool isForOneJob(const EquipBaseDataInfo& equip) {
    return equip.CharacterType.size() < 2 && std::ranges::count(equip.CharacterType, -1) == 0;
}

std::string skinNameOf(const EquipBaseDataInfo& equip, JobType job) {
    return isForOneJob(equip) ? equip.SkinId : equip.SkinId + "_" + std::to_string(static_cast<int>(job));
}

std::string partNameOf(const EquipBaseDataInfo& equip, JobType job) {
    return getJobTypeString(job) + "_" + equip.ApartName;
}

VisualEffect* createOnBone(const VisualEffectPosDesc& desc, Armature& armature, const std::string& boneName) {
    if (!armature.getBone(boneName)) return nullptr;
    return autoreleased(
        new VisualEffect(desc, std::make_unique<BoneVisualEffectRender>(desc, armature, boneName)));
}

// Without an entity it is nowhere until its creator places it.
VisualEffect* createOnEntity(const VisualEffectPosDesc& desc, EntityObject* entity) {
    auto render = std::make_unique<NormalVisualEffectRender>(desc);
    if (entity) {
        render->setRect(entity->getMainRender()->getBoundingBox());
        render->addToParent(entity);
        render->setPosition({entity->getScaleX() * desc.OffsetX, entity->getScaleY() * desc.OffsetY});
    }
    return autoreleased(new VisualEffect(desc, std::move(render)));
}

}  // namespace

EntityLook::EntityLook(EntityObject& entity) : m_entity(entity) {}

EntityLook::~EntityLook() {
    for (const auto& [part, manager] : m_equipEffectManagers)
        EquipVisualEffectUpdator::getInstance()->removeEquipManager(manager.get());
}

EntityLook::FacePart* EntityLook::findFacePart(const std::string& boneName) {
    for (std::size_t part = 0; part < m_face.size(); ++part)
        if (mentions(boneName, kFaceBones[part])) return &m_face[part];
    return nullptr;
}

void EntityLook::findFaceBones(const Armature& armature) {
    for (const RefPtr<Bone>& bone : armature.getBones())
        if (FacePart* part = findFacePart(bone->getName())) *part = {bone, bone->getDisplayPictureName(0)};
}

void EntityLook::FacePart::show(const std::string& picture) const {
    Skin* skin = bone ? Skin::create(picture) : nullptr;
    if (!skin) return;
    bone->addDisplay(skin, 0);
    bone->changeDisplayByIndex(0, false);
}

void EntityLook::changeEmotion(const std::string& leftEye, const std::string& rightEye,
                               const std::string& mouth) {
    m_face[0].show(leftEye);
    m_face[1].show(rightEye);
    m_face[2].show(mouth);
}

void EntityLook::restoreEmotion(bool leftEye, bool rightEye, bool mouth) {
    changeEmotion(leftEye ? m_face[0].defaultPicture : "", rightEye ? m_face[1].defaultPicture : "",
                  mouth ? m_face[2].defaultPicture : "");
}

void EntityLook::changeEquip(int equipInstanceId) {
    GameRecord& record = *GameRecord::getInstance();
    const EquipData* worn = record.getEquipDataByInstanceId(equipInstanceId);
    const EquipBaseDataInfo* equip = worn ? config().getEquipDataInfoById(worn->m_infoId) : nullptr;
    if (!hasLook(equip)) return;
    std::string skinName = skinNameOf(*equip, m_entity.getJobType());
    if (isForOneJob(*equip) && !config().m_skinInfoMap.contains(skinName)) skinName += "_1";
    changePartSkin(partNameOf(*equip, m_entity.getJobType()), skinName, kMainRender);
    record.m_needUploadPvpTeam = true;
}

void EntityLook::changeEquipByInfoId(const std::string& equipId) {
    const JobType job = m_entity.getJobType();
    if (const EquipBaseDataInfo* equip = config().getEquipDataInfoById(equipId); hasLook(equip))
        changePartSkin(partNameOf(*equip, job), skinNameOf(*equip, job), kMainRender);
}

VisualEffectManager& EntityLook::managerOfPart(const std::string& partName) {
    std::unique_ptr<VisualEffectManager>& manager = m_equipEffectManagers[partName];
    if (!manager) {
        manager = std::make_unique<VisualEffectManager>();
        EquipVisualEffectUpdator::getInstance()->addEquipManager(manager.get());
    }
    return *manager;
}

void EntityLook::changePartSkin(const std::string& partName, const std::string& skinName,
                                int armatureChoice) {
    const StepTimer timer("===changePartSkin=====");
    VisualEffectManager& manager = managerOfPart(partName);
    manager.clearAllEffect();
    const SkinInfo* skin = findRecord(config().m_skinInfoMap, skinName);
    const BoneInfo* part = findRecord(config().m_boneInfoMap, partName);
    const Armature* armature =
        armatureChoice == kRiderRender ? m_entity.getRiderRender() : m_entity.getMainRender();
    if (!skin || !part || !armature) return;

    const std::size_t count = std::min(part->bones.size(), SkinPiece::countOf(*skin));
    if (count < part->bones.size())
        LogError("changePartSkin", ("apartName:" + partName + "  skinName:" + skinName +
                                    "======the bonelist size not equal partlist size")
                                       .c_str());
    Bone* hair = armature->getBone(kHairBone);
    if (hair && skin->ApartType == "Hat" && skin->IsHideHair) SkinPiece::hide(*hair);
    for (std::size_t index = 0; index < count; ++index) {
        Bone* own = armature->getBone(part->bones[index]);
        if (own && skin->IsChangeHair) SkinPiece::hide(*own);
        if (Bone* target = skin->IsChangeHair ? hair : own) dress(*target, SkinPiece(*skin, index));
        if (const auto* glows = findRecord(config().m_equipVisualEffectIdMap, skin->visualEffect[index]))
            for (const std::string& id : *glows)
                createVisualEffectById(id, nullptr, true, &manager, part->bones[index]);
    }
}

void EntityLook::dress(Bone& bone, const SkinPiece& piece) {
    FacePart* face = findFacePart(bone.getName());
    if (face) face->bone = &bone;
    if (const BaseEntityInfo* record = recordOf(m_entity); face && record && record->isChange)
        piece.redirectExpressions(bone, face == &m_face.back() ? record->mouthDir : record->eyeDir);
    const bool keepsExpressions = face || mentions(bone.getName(), "MOUSEBone");
    piece._changeSkinOnRender(bone, keepsExpressions ? 1 : std::max(1, bone.getDisplayCount()));
}

void EntityLook::setBoneGlobalZOrder() {
    const NPCEntInfo* npc = config().getNPCEntInfoById(m_entity.getEntId());
    for (const Armature* armature : {m_entity.getMainRender(), m_entity.getRiderRender()}) {
        if (!npc || !armature) continue;
        for (const RefPtr<Bone>& bone : armature->getBones()) {
            const float* order = findRecord(npc->boneZorders, bone->getName());
            bone->setGlobalZOrder(order ? *order : 0);
        }
    }
}

VisualEffect* EntityLook::createVisualEffectById(const std::string& id, SkillObject* skill, bool addToManager,
                                                 VisualEffectManager* manager, const std::string& boneName) {
    const VisualEffectPosDesc* desc =
        id.empty() ? nullptr : findRecord(config().m_visualEffectPosDescMap, id);
    if (!desc) return nullptr;
    const auto filed = [&](VisualEffect* effect, const Ref* parent) {
        if (addToManager)
            (manager ? manager : VisualEffectManager::getInstance())->addEffectToParent(effect, parent);
        return effect;
    };
    const std::string& place = desc->PositionType;
    Armature* body = m_entity.getMainRender();
    if (place == "Bone")
        return filed(createOnBone(*desc, *body, boneName.empty() ? desc->ParentBoneName : boneName), body);
    if (place == "Entity") return filed(createOnEntity(*desc, &m_entity), body);
    if (place == "HitEntity") return filed(createOnEntity(*desc, nullptr), body);
    if (place == "World_byEntity") return createOnEntity(*desc, nullptr);
    if (!skill) return nullptr;
    if (place != "World_bySkill" && place != "World_byOnceSkill") return nullptr;
    return filed(autoreleased(new WorldBySkillVisualEffect(*desc, *skill)), skill);
}

void EntityLook::clearVisualEffectOnBody() {
    VisualEffectManager::getInstance()->clearEffectByParent(&m_entity);
    if (const Armature* body = m_entity.getMainRender())
        VisualEffectManager::getInstance()->clearEffectByParent(body);
}

}  // namespace Orvanta
