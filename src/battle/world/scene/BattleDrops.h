#pragma once

#include <map>

namespace Orvanta {

class BaseObject;
class DropObj;

// The drops that fly through a battle, and the objects that wait for theirs to be picked up.
class BattleDrops {
public:
    BattleDrops();
    ~BattleDrops();

    void add(DropObj* drop);
    void update(float dt);
    const RefVector<DropObj>& getAll() const { return m_dropObjs; }
    void lock(DropObj* drop, BaseObject* owner);
    // False when it was not locked.
    bool unlock(DropObj* drop);
    bool areAllUnlocked() const { return m_dropLocks.empty(); }

private:
    struct Lock {
        RefPtr<DropObj> drop;
        RefPtr<BaseObject> owner;
    };

    RefVector<DropObj> m_dropObjs;
    std::map<const DropObj*, Lock> m_dropLocks;
};

}  // namespace Orvanta
