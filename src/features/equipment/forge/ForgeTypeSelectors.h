#pragma once

#include <map>
#include <optional>

#include "features/equipment/forge/ForgeRules.h"

namespace engine {
class Armature;
}

namespace Orvanta {

// The four pictures by which the player chooses what to forge.
class ForgeTypeSelectors {
public:
    // The weapon is chosen.
    void bind(Node* page);
    std::optional<ApperaceType> findAt(const Vec2& world) const;
    void choose(ApperaceType type) const;

private:
    void highlight(ApperaceType type) const;

    Node* m_page = nullptr;
    std::map<ApperaceType, Armature*> m_selectors;
    Armature* m_mark = nullptr;
};

}  // namespace Orvanta
