#include "features/equipment/forge/ForgeTypeSelectors.h"

#include "core/audio/audio_utils.h"
#include "core/layout/ArmatureHelpers.h"
#include "core/layout/ChildBinder.h"
#include "engine/armature/Armature.h"
#include "engine/armature/Bone.h"

namespace Orvanta {
namespace {

struct Selector {
    ApperaceType type;
    const char* name;
    int captionDisplay;
};

// Where two overlap, the first of them is hit.
constexpr Selector kSelectors[] = {{ApperaceType::Helmet, "typeSelArm2", 2},
                                   {ApperaceType::Weapon, "typeSelArm1", 0},
                                   {ApperaceType::Clothes, "typeSelArm3", 1},
                                   {ApperaceType::Jewelry, "typeSelArm4", 3}};

}  // namespace

void ForgeTypeSelectors::bind(Node* page) {
    m_page = page;
    const ChildBinder children(page);
    for (const Selector& selector : kSelectors) {
        children(&m_selectors[selector.type], selector.name);
        if (Bone* caption = m_selectors[selector.type]->getBone("WenziBone"))
            caption->changeDisplayByIndex(selector.captionDisplay, true);
    }
    children(&m_mark, "typeSelTopArm");
    m_mark->getAnimation()->play("Idle");
    highlight(ApperaceType::Weapon);
}

std::optional<ApperaceType> ForgeTypeSelectors::findAt(const Vec2& world) const {
    const Vec2 point = m_page->convertToNodeSpace(world);
    for (const Selector& selector : kSelectors)
        if (m_selectors.at(selector.type)->getBoundingBox().containsPoint(point)) return selector.type;
    return std::nullopt;
}

void ForgeTypeSelectors::choose(ApperaceType type) const {
    highlight(type);
    m_selectors.at(type)->getAnimation()->playWithIndex(0);
    playThen(*m_mark, "Animation1", "Idle");
    audio_utils::playUISound("forge_switchType");
}

void ForgeTypeSelectors::highlight(ApperaceType type) const {
    for (const auto& [other, selector] : m_selectors) {
        selector->setScale(other == type ? 1 : 0.9f);
        selector->setColor(other == type ? Color3B{255, 255, 255} : Color3B{166, 166, 166});
    }
    m_mark->setPosition(m_selectors.at(type)->getPosition());
}

}  // namespace Orvanta
