#include "battle/actors/skills/SkillKinds.h"

#include "config/records/SkillRecords.h"

namespace Orvanta {
namespace {

// The enumeration's first value for any other text.
template <class Kind>
Kind kindOf(std::string_view text, std::initializer_list<std::pair<std::string_view, Kind>> names) {
    for (const auto& [name, kind] : names)
        if (name == text) return kind;
    return Kind{};
}

bool collides(const CollisionInfo& collision, SkillKinds::Damage damage) {
    using enum SkillKinds::Damage;
    return collision.hasCollision != "no" && damage != knockFly && damage != knockBack &&
           damage != breakOnly && damage != onCaster && damage != effectOnSelf;
}

}  // namespace

SkillKinds::SkillKinds(const SkillObjInfo& info) {
    const CheckType& texts = info.check;
    check = kindOf<Check>(texts.type,
                          {{"near", Check::near}, {"remote", Check::remote}, {"assign", Check::assign}});
    damage = kindOf<Damage>(texts.damageType, {{"once", Damage::once},
                                               {"selfDestruct", Damage::selfDestruct},
                                               {"persist", Damage::persist},
                                               {"bullet", Damage::bullet},
                                               {"knock_fly", Damage::knockFly},
                                               {"knock_back", Damage::knockBack},
                                               {"break", Damage::breakOnly},
                                               {"summon", Damage::onCaster},
                                               {"blink", Damage::onCaster},
                                               {"changeShape", Damage::onCaster},
                                               {"effectOnSelf", Damage::effectOnSelf}});
    send = kindOf<Send>(texts.sendObj.sendType, {{"self", Send::self}, {"throw", Send::thrown}});
    place = kindOf<Place>(texts.collision.posType, {{"self_pos", Place::selfPos},
                                                    {"custom_pos", Place::customPos},
                                                    {"parent_pos", Place::parentPos},
                                                    {"absEntBase_pos", Place::absEntBasePos}});
    path = kindOf<Path>(texts.pathType, {{"boundingBox", Path::boundingBox},
                                         {"self_pos", Path::selfPos},
                                         {"line", Path::line},
                                         {"curve", Path::curve},
                                         {"trance_line", Path::tranceLine}});
    if (collides(texts.collision, damage))
        target = kindOf<Target>(texts.collision.target,
                                {{"enemy", Target::enemy}, {"friend", Target::ally}, {"self", Target::self}});
}

}  // namespace Orvanta
