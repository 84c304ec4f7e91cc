#pragma once

#include <vector>
#include "core/base/Singleton.h"

namespace Orvanta {

class VisualEffectManager;

// Moves the glow of the equipment that fighters wear, in whatever scene.
class EquipVisualEffectUpdator : public Singleton<EquipVisualEffectUpdator> {
public:
    // Its owner removes a manager before it ends.
    void addEquipManager(VisualEffectManager* manager) { m_managers.push_back(manager); }
    void removeEquipManager(VisualEffectManager* manager) { std::erase(m_managers, manager); }
    void update(float dt);

private:
    std::vector<VisualEffectManager*> m_managers;
};

}  // namespace Orvanta
