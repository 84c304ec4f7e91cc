/*
 * Builds a skill object from its XML element and later lets JSON from the server adjust it.
 * parseSkillObjInfo reads the object's own attributes first, because its type decides whether the
 * child elements are read at all. Each response is read in two steps: its type, then the members
 * that kRespondMembers lists for that type. readOnlineResponds uses the same lists on JSON through
 * the common FieldSource interface. It only alters responses that are already in the object, so
 * the XML must have been parsed before.
 */
#include <tinyxml.h>

#include "config/SkillInfoReader.h"
#include "config/reading/OnlineRecords.h"
#include "config/reading/TableFiles.h"
#include "core/files/AttributeValues.h"
#include "core/text/TextHelpers.h"

namespace Orvanta {
namespace {

// A third entry in these lists is a value of the member's own kind, meant for an absent attribute,
// such as "sourceEntity" for entityType.
const Fields<SkillObjInfo> kObjectFields{
    {"name", &SkillObjInfo::name},
    {"type", &SkillObjInfo::type},
    {"segBeforeDelay", &SkillObjInfo::segBeforeDelay},
    {"segEndDelay", &SkillObjInfo::segEndDelay},
    {"isCanThrough", &SkillObjInfo::isCanThrough},
    {"isFixGround", &SkillObjInfo::isFixGround},
    {"detectBreakStartTimes", &SkillObjInfo::detectBreakStartTimes},
    {"detectBreakEndTimes", &SkillObjInfo::detectBreakEndTimes},
    {"isFreeObj", &SkillObjInfo::isFreeObj},
    {"isChangeDirWithEnt", &SkillObjInfo::isChangeDirWithEnt, true},
    {"isAutoScaleStartPosByEntity", &SkillObjInfo::isAutoScaleStartPosByEntity, true},
    {"isAutoScaleHitBoxByEnitity", &SkillObjInfo::isAutoScaleHitBoxByEnitity, true},
    {"isRandomSpeed", &SkillObjInfo::isRandomSpeed, true},
    {"entityType", &SkillObjInfo::entityType, "sourceEntity"},
};

// These come from the Property child element but land in the object itself, not in a nested
// struct. The visual and sound effect lists below work the same way.
const Fields<SkillObjInfo> kPropertyFields{
    {"endType", &SkillObjInfo::endType},
    {"isEndReverse", &SkillObjInfo::isEndReverse},
    {"isUpdateToAniPos", &SkillObjInfo::isUpdateToAniPos, true},
    {"respondType", &SkillObjInfo::respondType},
};

const Fields<SkillObjInfo::StartAction> kStartActionFields{
    {"name", &SkillObjInfo::StartAction::name},
    {"isLoop", &SkillObjInfo::StartAction::isLoop},
    {"withDarkFrameTime", &SkillObjInfo::StartAction::withDarkFrameTime},
    {"darkFrameOpa", &SkillObjInfo::StartAction::darkFrameOpa},
    {"totalTime", &SkillObjInfo::StartAction::totalTime},
    {"castTriggerTime", &SkillObjInfo::StartAction::castTriggerTime},
    {"moveTriggerStartTime", &SkillObjInfo::StartAction::moveTriggerStartTime},
    {"moveTriggerEndTime", &SkillObjInfo::StartAction::moveTriggerEndTime},
    {"inActMoveDis", &SkillObjInfo::StartAction::inActMoveDis},
};

const Fields<SkillObjInfo::CastAction> kCastActionFields{
    {"name", &SkillObjInfo::CastAction::name},
    {"isLoop", &SkillObjInfo::CastAction::isLoop},
};

// This list and kPathFields both fill CheckType. Each has a "type" key, but this one goes to type
// and the path's goes to pathType, so neither overwrites the other.
const Fields<CheckType> kCheckFields{
    {"type", &CheckType::type},
    {"damageType", &CheckType::damageType},
    {"hitEffType", &CheckType::hitEffType},
    {"delayTime", &CheckType::delayTime},
    {"interval", &CheckType::interval, 1},
    {"speed", &CheckType::speed, 400},
    {"isCanTriggerBuff", &CheckType::isCanTriggerBuff, true},
};

const Fields<CollisionInfo> kCollisionFields{
    {"hasCollision", &CollisionInfo::hasCollision},
    {"posType", &CollisionInfo::posType},
    {"target", &CollisionInfo::target},
    {"boxType", &CollisionInfo::boxType},
    {"anchorX", &CollisionInfo::anchorX},
    {"anchorY", &CollisionInfo::anchorY},
    {"width", &CollisionInfo::width},
    {"height", &CollisionInfo::height},
    {"posX", &CollisionInfo::posX},
    {"posY", &CollisionInfo::posY},
};

const Fields<SendObjInfo> kSendObjFields{
    {"hasSendObj", &SendObjInfo::hasSendObj},
    {"sendType", &SendObjInfo::sendType},
    {"sendObjSrc", &SendObjInfo::sendObjSrc},
    {"sendObjSrcType", &SendObjInfo::sendObjSrcType},
    {"offsetX", &SendObjInfo::offsetX},
    {"offsetY", &SendObjInfo::offsetY},
    {"anchorX", &SendObjInfo::anchorX},
    {"anchorY", &SendObjInfo::anchorY},
    {"isAutoScaleScaleByEntity", &SendObjInfo::isAutoScaleScaleByEntity, true},
    {"isAutoScaleOffsetByEntity", &SendObjInfo::isAutoScaleOffsetByEntity, true},
};

const Fields<CheckType> kPathFields{
    {"type", &CheckType::pathType},   {"groundType", &CheckType::groundType},
    {"speedX", &CheckType::speedX},   {"speedY", &CheckType::speedY},
    {"flyTime", &CheckType::flyTime}, {"rotate", &CheckType::rotate},
    {"wx", &CheckType::wx},           {"wy", &CheckType::wy},
};

const Fields<ChildObjDesc> kChildFields{
    {"type", &ChildObjDesc::type},
    {"createTime", &ChildObjDesc::createTime},
    {"objName", &ChildObjDesc::objName},
};

const Fields<SkillObjInfo> kVisualEffectFields{
    {"flyEffect", &SkillObjInfo::flyEffect},
    {"playEffect", &SkillObjInfo::playEffect},
    {"hitGroundEffect", &SkillObjInfo::hitGroundEffect},
    {"hitEntityEffect", &SkillObjInfo::hitEntityEffect},
};

const Fields<SkillObjInfo> kSoundEffectFields{
    {"flySound", &SkillObjInfo::flySound},
    {"playSound", &SkillObjInfo::playSound},
    {"hitGroundSound", &SkillObjInfo::hitGroundSound},
    {"hitEntitySound", &SkillObjInfo::hitEntitySound},
};

// Read before anything else of a response, because type selects the list in kRespondMembers.
const Fields<Respond> kRespondFields{
    {"type", &Respond::type},
    {"shakeWhen", &Respond::shakeWhen},
    {"scaleWhen", &Respond::scaleWhen},
};

// Shared by scaleTime and localScaleTime. It must stay above kRespondMembers, which copies it
// while being built: objects in one source file are initialized in the order they are defined.
const Fields<Respond> kSlowMotionFields{{"time", &Respond::time}, {"scale", &Respond::scale, 1}};

// By the response's type, what it reads.
const std::map<std::string, Fields<Respond>> kRespondMembers{
    {"decreaseHP",
     {{"paramType", &Respond::paramType},
      {"value", &Respond::value},
      {"fixFactor", &Respond::fixFactor, 1},
      {"balanceFactor", &Respond::balanceFactor, 1},
      {"criRate", &Respond::criRate},
      {"criFactor", &Respond::criFactor, 1.5f}}},
    {"increaseHP", {{"value", &Respond::amount}}},
    {"break",
     {{"breakProbability", &Respond::breakProbability},
      {"knockBackProbability", &Respond::knockBackProbability},
      {"knockFlyProbability", &Respond::knockFlyProbability},
      {"nothingProbability", &Respond::nothingProbability},
      {"knockBackDis", &Respond::knockBackDis, 100},
      {"knockFlyHeight", &Respond::knockFlyHeight, 350},
      {"knockFlyVelocityX", &Respond::knockFlyVelocityX},
      {"inBreakTime", &Respond::inBreakTime, 0.5f},
      {"actionPriorityVal", &Respond::actionPriorityVal, 4},
      {"isIgnoreResist", &Respond::isIgnoreResist}}},
    {"blink", {{"value", &Respond::amount, 100}}},
    {"shake",
     {{"time", &Respond::time, 0.5f},
      {"amplitudeX", &Respond::amplitudeX, 3},
      {"amplitudeY", &Respond::amplitudeY, 2},
      {"speed", &Respond::speed, 1800}}},
    {"scaleTime", kSlowMotionFields},
    {"localScaleTime", kSlowMotionFields},
    {"scriptRespond", {{"scriptParam", &Respond::scriptParam, -1}}},
    {"removeSelf", {{"time", &Respond::time, 2}}},
    {"changeSelfHitBox",
     {{"triggerTime", &Respond::triggerTime},
      {"width", &Respond::width, -1},
      {"height", &Respond::height, -1}}},
    {"involveMove", {{"time", &Respond::time, 0.1f}, {"x", &Respond::x}, {"y", &Respond::y}}},
    {"summon", {{"value", &Respond::summon}, {"maxNum", &Respond::maxNum, 5}}},
    {"buff", {{"value", &Respond::buffIds}}},
    {"changeShape",
     {{"value", &Respond::shape},
      {"AIID", &Respond::AIID},
      {"hp", &Respond::hp, 0.1f},
      {"level", &Respond::level, 1},
      {"dropId", &Respond::dropId, -1}}},
    {"grab",
     {{"value", &Respond::grab},
      {"rotate", &Respond::rotate},
      {"scaleX", &Respond::scaleX, 1},
      {"scaleY", &Respond::scaleY, 1},
      {"offsetX", &Respond::offsetX},
      {"offsetY", &Respond::offsetY},
      {"anchorX", &Respond::anchorX},
      {"anchorY", &Respond::anchorY},
      {"maxGrabCount", &Respond::maxGrabCount, 5}}},
};

// A percentage for each buff; what is left of 1 is the probability of none.
std::vector<float> readBuffProbabilities(const TiXmlElement& element, std::size_t buffs) {
    std::vector<int> percentages = splitToIntVector(getStringValue(&element, "triggerPro", ""), ",");
    // A single buff without a percentage is certain: the result is 1 for the buff and 0 for none.
    if (buffs == 1 && percentages.empty()) percentages = {100};
    std::vector<float> probabilities;
    // Starts at the full share and loses each buff's part. It stays at 0 or above only while the
    // percentages add up to no more than 100.
    float none = 1;
    for (const int percentage : percentages) {
        probabilities.push_back(static_cast<float>(percentage) / 100);
        none -= probabilities.back();
    }
    // The last entry stands for no buff, so the list is one longer than the percentages: "30,20"
    // gives 0.3, 0.2 and 0.5. Code that picks from it must treat the last index separately.
    probabilities.push_back(none);
    return probabilities;
}

// Reads what responses of its type have.
void readRespondValues(const FieldSource& source, Respond& respond) {
    // A type without a list is no error: the response keeps only the common fields. The same key
    // can fill different members, as "value" goes to value for decreaseHP, to amount for
    // increaseHP and to buffIds for buff. A new response type therefore needs its own entry there.
    if (const auto members = kRespondMembers.find(respond.type); members != kRespondMembers.end())
        members->second.read(source, respond);
}

Respond readRespond(const TiXmlElement& element) {
    Respond respond;
    // Must run first, since the next step looks up respond.type.
    kRespondFields.read(&element, respond);
    readRespondValues(XmlFields(&element), respond);
    // Comes after the values because it needs the number of buffs just read into buffIds. Other
    // types leave buffProbs as it was.
    if (respond.type == "buff") respond.buffProbs = readBuffProbabilities(element, respond.buffIds.size());
    return respond;
}

// The server changes damage and breaks only; its last response of a type holds for all of them.
void readOnlineResponds(const JsonValue& object, SkillObjInfo& info) {
    // Maps a response's type to the key that holds its values in the JSON. They differ for
    // "break", whose values lie under "breakInfo".
    static const std::map<std::string, const char*> kValues{{"decreaseHP", "decreaseHP"},
                                                            {"break", "breakInfo"}};
    forEachObject(object, "responds", [&](const JsonValue& online) {
        const auto key = kValues.find(JsonReader::getString(online, "type", ""));
        // Leaves the callback for this record only; the remaining ones are still read.
        if (key == kValues.end()) return;
        const JsonValue* values = JsonReader::find(online, key->second);
        // The values must be a JSON object to be read as fields. A record without one changes
        // nothing.
        if (!values || !values->IsObject()) return;
        // Every response of the type gets the values, so an object with two decreaseHP responses
        // ends with the same server data in both. None is added if the object has no response of
        // that type.
        for (Respond& respond : info.responds)
            if (respond.type == key->first) readRespondValues(OnlineFields(*values), respond);
    });
}

void readCheck(const TiXmlElement* element, CheckType& check) {
    // An object without a CheckType element keeps the defaults of the struct.
    if (!element) return;
    kCheckFields.read(element, check);
    readChild(element, "Collision", kCollisionFields, check.collision);
    readChild(element, "SendObj", kSendObjFields, check.sendObj);
    // Path attributes go into the check itself, whereas Collision and SendObj each fill a struct
    // of their own within it.
    readChild(element, "Path", kPathFields, check);
}

}  // namespace

template <>
RecordFields<SkillObjInfo> describe() {
    // Starts from an empty field list, so the object's own attributes are not taken from the
    // server; only the step for the responses runs.
    return RecordFields<SkillObjInfo>{}.then(readOnlineResponds);
}

// Fills info in place and appends to its responses and children, so the caller should pass a fresh
// object: parsing twice into the same one would double both lists.
void SkillInfoReader::parseSkillObjInfo(const TiXmlElement* element, SkillObjInfo& info) {
    if (!element) return;
    // Has to come first: isFreeObj and type, tested below, are set here.
    kObjectFields.read(element, info);
    // Read only for free objects, with -1 when the attribute is missing. For others actEndTime
    // stays as the caller passed it.
    if (info.isFreeObj) info.actEndTime = getFloatValue(element, "actEndTime", -1);
    // An object of a list type only names others.
    if (info.type == "randomInList" || info.type == "seqInList") {
        // Only the names are stored. Returning here leaves actions, check, responses, children and
        // effects untouched, even if the element contains them.
        splitField(getStringValue(element, "skillLists", ""), ",", info.skillLists);
        return;
    }
    readChild(element, "Property", kPropertyFields, info);
    readChild(element, "StartAction", kStartActionFields, info.startAction);
    readChild(element, "CastAction", kCastActionFields, info.castAction);
    readCheck(firstChild(element, "CheckType"), info.check);
    // Responses are kept in the order of the XML.
    forEachFrom(firstChild(firstChild(element, "Responds"), "Respond"),
                [&](const TiXmlElement& respond) { info.responds.push_back(readRespond(respond)); });
    // emplace_back returns the new child, which is filled at once. The reference must not be held
    // longer, as the next child may move the vector's contents.
    forEachFrom(firstChild(firstChild(element, "ChildSkillObj"), "Child"),
                [&](const TiXmlElement& child) { kChildFields.read(&child, info.children.emplace_back()); });
    readChild(element, "VisualEffect", kVisualEffectFields, info);
    readChild(element, "SoundEffect", kSoundEffectFields, info);
}

}  // namespace Orvanta
