#pragma once

namespace Orvanta {

struct SkillObjInfo;

// The texts of a skill object's record that name its kinds, read once. `other` has no behaviour.
struct SkillKinds {
    enum class Check { other, near, remote, assign };
    enum class Damage {
        other,
        once,
        selfDestruct,
        persist,
        bullet,
        knockFly,
        knockBack,
        breakOnly,
        // "summon", "blink" and "changeShape".
        onCaster,
        effectOnSelf,
    };
    enum class Send { other, self, thrown };
    enum class Place { other, selfPos, customPos, parentPos, absEntBasePos };
    enum class Path { other, boundingBox, selfPos, line, curve, tranceLine };
    enum class Target { none, enemy, ally, self };

    SkillKinds() = default;
    explicit SkillKinds(const SkillObjInfo& info);

    Check check = Check::other;
    Damage damage = Damage::other;
    Send send = Send::other;
    Place place = Place::other;
    Path path = Path::other;
    // None also for what never collides.
    Target target = Target::none;
};

}  // namespace Orvanta
