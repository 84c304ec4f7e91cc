#pragma once

#include <memory>
#include <string>
#include "engine/base/RefPtr.h"

namespace Orvanta {

class EffectVisuals;
class EntityObject;
class FZHint;
struct EffectProperty;
struct SkillEffectInfo;

// Effects of the groups 0 and 1 replace each other; of group 3 only the newest shows; all others stack.
using EffectGroup = int;

// A buff or debuff: changes an entity from its attaching until its time is over. As it stands it only shows.
class SkillEffect : public Ref {
public:
    // Null for an unknown id or class, and for a record without a duration.
    static SkillEffect* createSkillEffectById(int id);

    SkillEffect();
    ~SkillEffect() override;

    // An effect lies on one entity; a sign gives each further one a twin, which goes when it is detached.
    SkillEffect* createTwin();
    bool standsFor(const SkillEffect* effect) const {
        return effect && (effect == this || effect == m_original);
    }

    // An entity that resists leaves the effect without one.
    void onAttach(EntityObject* entity);
    void onDetach(EntityObject* entity);
    void update(float dt, EntityObject* entity);
    void pause() { m_isPaused = true; }
    void resume() { m_isPaused = false; }

    void addVisualEffect();
    void removeVisualEffect();

    // Below -0.5 it lasts for ever.
    void setExistTime(float seconds);
    float getExistTime() const { return m_existTime; }
    bool getIsInfinite() const { return m_isInfinite; }
    bool getIsEnd() const { return m_isEnd; }

    bool getIsBuff() const { return m_isBuff; }
    const std::string& getTypeName() const;
    const SkillEffectInfo& getInfo() const { return *m_info; }
    std::string getDesc() const;
    virtual void setGroup(EffectGroup group) { m_group = group; }
    EffectGroup getGroup() const { return m_group; }

    EntityObject* getEntity() const { return m_entity; }
    // The badge that counts down on the player's screen, or null.
    FZHint* getFZHint() const { return m_fzHint.get(); }
    // On the player, a sign's effect never ends by itself, and an item's or a skill's gets a badge.
    bool getIsFromFZ() const { return m_isFromFZ; }
    void setIsFromFZ(bool isFromFZ) { m_isFromFZ = isFromFZ; }
    bool getIsFromItem() const { return m_isFromItem; }
    void setIsFromItem(bool isFromItem) { m_isFromItem = isFromItem; }

protected:
    virtual bool isResistedBy(EntityObject&) const { return false; }
    virtual void _onAttach(EntityObject&) {}
    virtual void _onDetach(EntityObject&) {}
    virtual void _update(float /*dt*/, EntityObject&) {}
    virtual void _addVisualEffect();
    virtual void _removeVisualEffect();

    // Null when the record lacks it.
    const EffectProperty* findParam(const char* name) const;
    EffectVisuals& visuals() { return *m_visuals; }

private:
    void showBadge();
    void updateLine(float dt);

    const SkillEffectInfo* m_info = nullptr;
    EntityObject* m_entity = nullptr;
    std::unique_ptr<EffectVisuals> m_visuals;
    RefPtr<FZHint> m_fzHint;
    RefPtr<SkillEffect> m_original;
    EffectGroup m_group = -1;
    float m_existTime = 0;
    // Since the record's opening particles began; the effect's own look follows them.
    float m_lineTime = 0;
    bool m_isLineTimerOn = false;
    bool m_isBuff = true;
    bool m_isEnd = false;
    bool m_isInfinite = false;
    bool m_isPaused = false;
    bool m_isVisualShown = false;
    bool m_isFromFZ = false;
    bool m_isFromItem = false;
};

}  // namespace Orvanta
