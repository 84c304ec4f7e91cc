#include "battle/world/files/WorldFields.h"

#include "core/files/AttributeValues.h"

namespace Orvanta {

const Fields<WorldConfigInfo> kMapFields{
    {"isLoop", &WorldConfigInfo::isLoop},
    {"mapScale", &WorldConfigInfo::mapScale, 1},
    {"roleScale", &WorldConfigInfo::roleScale, 1},
    {"baseSkillScale", &WorldConfigInfo::baseSkillScale, 0.8f},
};

const Fields<WorldConfigInfo> kMapWeatherFields{
    {"randWeatherSet", &WorldConfigInfo::randWeatherSet},
    {"randDayAndNightSet", &WorldConfigInfo::randDayAndNightSet},
    {"randWeatherNightSet", &WorldConfigInfo::randWeatherNightSet},
};

const Fields<LayerParam> kLayerFields{
    {"speedRatio", &LayerParam::speedRatio},
    {"length", &LayerParam::length, 1136},
};

const Fields<LandPoint> kLandPointFields{
    {"posX", &LandPoint::x, 1},
    {"posY", &LandPoint::y, 100},
};

const Fields<EnvParam> kEnvFields{
    {"type", &EnvParam::type, -1},
    {"posX", &EnvParam::posX},
    {"posY", &EnvParam::posY},
    {"scaleX", &EnvParam::scaleX, 1},
    {"scaleY", &EnvParam::scaleY, 1},
    {"width", &EnvParam::width},
    {"height", &EnvParam::height},
    {"skewX", &EnvParam::skewX},
    {"skewY", &EnvParam::skewY},
    {"anchorX", &EnvParam::anchorX, 0.5f},
    {"anchorY", &EnvParam::anchorY, 0.5f},
    {"rotate", &EnvParam::rotate},
    {"layerTag", &EnvParam::layerTag, 1},
    {"zOrder", &EnvParam::zOrder},
    {"fileName", &EnvParam::fileName},
    {"logicName", &EnvParam::logicName},
    {"speed", &EnvParam::speed},
    {"speedVar", &EnvParam::speedVar},
    {"interval", &EnvParam::interval},
    {"intervalVar", &EnvParam::intervalVar},
    {"posVarX", &EnvParam::posVarX},
    {"posVarY", &EnvParam::posVarY},
    {"specialParam1", &EnvParam::specialParam1},
    {"isCanbeTouch", &EnvParam::isCanbeTouch},
    {"isCanbeCrashed", &EnvParam::isCanbeCrashed},
    {"isCanbeHit", &EnvParam::isCanbeHit},
    {"isCanbeThrough", &EnvParam::isCanbeThrough, true},
    {"isUseScript", &EnvParam::isUseScript},
    {"scriptFile", &EnvParam::scriptFile},
    {"respondParam", &EnvParam::respondParam},
    {"sceneMoveSpeedX", &EnvParam::sceneMoveSpeedX, -1},
    {"sceneMoveSpeedY", &EnvParam::sceneMoveSpeedY, 1},
    {"armatureConfigFile", &EnvParam::armatureConfigFile},
    {"randomArs", &EnvParam::randomArs},
    {"moveType", &EnvParam::moveType},
    {"triggerStartX", &EnvParam::triggerStartX},
    {"triggerEndX", &EnvParam::triggerEndX},
    {"idleTime", &EnvParam::idleTime},
    {"idleTimeVar", &EnvParam::idleTimeVar},
    {"touchBoxX", &EnvParam::touchBoxX},
    {"touchBoxY", &EnvParam::touchBoxY},
    {"touchBoxWidth", &EnvParam::touchBoxWidth},
    {"touchBoxHeight", &EnvParam::touchBoxHeight},
};

const Fields<FZParam> kSignFields{
    {"type", &FZParam::type},
    {"desc", &FZParam::desc},
    {"buffId", &FZParam::buffId, -1},
};

const Fields<AddEntityParam> kEntityFields{
    {"id", &AddEntityParam::id},
    {"groupId", &AddEntityParam::groupId},
    {"name", &AddEntityParam::name},
    {"posX", &AddEntityParam::posX},
    {"posY", &AddEntityParam::posY},
    {"zOrder", &AddEntityParam::zOrder},
    {"globalDZOrder", &AddEntityParam::globalDZOrder},
    {"scaleX", &AddEntityParam::scaleX, 1},
    {"scaleY", &AddEntityParam::scaleY, 1},
    {"level", &AddEntityParam::level, 1},
    {"isLimitPos", &AddEntityParam::isLimitPos},
    {"hasHpStrip", &AddEntityParam::hasHpStrip},
    {"isLimitDoor", &AddEntityParam::isLimitDoor},
    {"queueIdx", &AddEntityParam::queueIdx},
    {"isBoss", &AddEntityParam::isBoss},
    {"isBgNpc", &AddEntityParam::isBgNpc},
    {"campType", &AddEntityParam::campType, 1},
    {"faceDir", &AddEntityParam::faceDir, 1},
    {"dropId", &AddEntityParam::dropId, -1},
    {"AIDataId", &AddEntityParam::AIDataId},
    {"scriptName", &AddEntityParam::scriptName},
    {"isCanBeAttack", &AddEntityParam::isCanBeAttack, true},
    {"isCanBeTouch", &AddEntityParam::isCanBeTouch},
    {"isSkillThrough", &AddEntityParam::isSkillThrough, true},
    {"isNoAttackColMove", &AddEntityParam::isNoAttackColMove},
    {"collisionResis", &AddEntityParam::collisionResis, 0.5f},
};

const Fields<EntityEnterWorldParam> kEntranceFields{
    {"activateType", &EntityEnterWorldParam::activateType, -1},
    {"activatePos", &EntityEnterWorldParam::activatePos, -1},
    {"activateTime", &EntityEnterWorldParam::activateTime},
    {"appearType", &EntityEnterWorldParam::appearType},
    {"fallDownGravityRate", &EntityEnterWorldParam::fallDownGravityRate, 1},
    {"fallDownVelocityY", &EntityEnterWorldParam::fallDownVelocityY},
    {"fallDownIngActName", &EntityEnterWorldParam::fallDownIngActName},
    {"waitActName", &EntityEnterWorldParam::waitActName, "Idle1"},
    {"prepareActName", &EntityEnterWorldParam::prepareActName, "Idle1"},
    {"prepareActTime", &EntityEnterWorldParam::prepareActTime, 1},
    {"showActName", &EntityEnterWorldParam::showActName, "Idle1"},
    {"showDoneMovieFile", &EntityEnterWorldParam::showDoneMovieFile},
    {"playSound", &EntityEnterWorldParam::playSound},
    {"themeSound", &EntityEnterWorldParam::themeSound},
    {"dinggeSound", &EntityEnterWorldParam::dinggeSound},
    {"startPosX", &EntityEnterWorldParam::startPosX},
    {"startPosY", &EntityEnterWorldParam::startPosY},
    {"startScaleX", &EntityEnterWorldParam::startScaleX, 1},
    {"startScaleY", &EntityEnterWorldParam::startScaleY, 1},
    {"startOpacity", &EntityEnterWorldParam::startOpacity},
    {"endPosX", &EntityEnterWorldParam::endPosX},
    {"endPosY", &EntityEnterWorldParam::endPosY},
    {"endScaleX", &EntityEnterWorldParam::endScaleX, 1},
    {"endScaleY", &EntityEnterWorldParam::endScaleY, 1},
    {"shakeTime", &EntityEnterWorldParam::shakeTime},
    {"shakeSpeed", &EntityEnterWorldParam::shakeSpeed},
    {"showDinggeTime", &EntityEnterWorldParam::showDinggeTime, 1},
    {"isShowNotice", &EntityEnterWorldParam::isShowNotice},
    {"isShowDingge", &EntityEnterWorldParam::isShowDingge, true},
    {"canBeBreak", &EntityEnterWorldParam::canBeBreak},
    {"independentShow", &EntityEnterWorldParam::independentShow},
};

const Fields<EntityMapAIParam> kMapAIFields{
    {"ignoreSeekRange", &EntityMapAIParam::ignoreSeekRange},
    {"targetTypes", &EntityMapAIParam::targetTypes},
    {"targetNames", &EntityMapAIParam::targetNames},
    {"minLimitHp", &EntityMapAIParam::minLimitHp},
    {"haveBati", &EntityMapAIParam::haveBati},
    {"BatiPerHp", &EntityMapAIParam::BatiPerHp},
    {"BatiPerBeHitTimes", &EntityMapAIParam::BatiPerBeHitTimes},
    {"BatiDuration", &EntityMapAIParam::BatiDuration},
    {"perHitDrop", &EntityMapAIParam::perHitDrop},
    {"isCoinDrop", &EntityMapAIParam::isCoinDrop},
    {"sufferHpPerDrop", &EntityMapAIParam::sufferHpPerDrop},
    {"sufferHpValDrop", &EntityMapAIParam::sufferHpValDrop},
    {"dropCD", &EntityMapAIParam::dropCD},
    {"maxDropTimes", &EntityMapAIParam::maxDropTimes},
    {"BoundarySkillIds", &EntityMapAIParam::BoundarySkillIds},
};

Rect readRect(const TiXmlElement& element) {
    return {getFloatValue(&element, "posX", 0), getFloatValue(&element, "posY", 0),
            getFloatValue(&element, "width", 0), getFloatValue(&element, "height", 0)};
}

}  // namespace Orvanta
