#include "features/characters/collection/ShownSkills.h"

#include "config/LocaleManager.h"
#include "config/SkillInfoReader.h"
#include "config/records/EntityRecords.h"
#include "core/base/FindRecord.h"
#include "core/layout/ChildBinder.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"

namespace Orvanta {

namespace {

constexpr int kCells = 4;

void showSkill(Node& cell, const SkillCompositeInfo& skill) {
    Sprite* icon = nullptr;
    Label* name = nullptr;
    bindChildren(&cell, {bind("icon-sprite", icon), bind("name-label", name)});
    icon->setPicture(skill.iconFileName);
    name->setString(localized(skill.title));
}

}  // namespace

std::vector<const SkillCompositeInfo*> getShownSkills(const CharacterEntInfo& character) {
    std::vector<const SkillCompositeInfo*> skills;
    const auto add = [&skills](const std::string& id) {
        if (const auto* skill = findSkill(id)) skills.push_back(skill);
    };
    for (std::size_t i = 1; i + 1 < character.SkillList.size(); ++i) add(character.SkillList[i]);
    add(character.burst.SkillId);
    return skills;
}

void showSkillCells(Node& parent, const CharacterEntInfo& character) {
    const std::vector<const SkillCompositeInfo*> skills = getShownSkills(character);
    for (int place = 0; place < kCells; ++place) {
        Node* cell = parent.getChildByName("skill-" + std::to_string(place + 1) + "-node");
        if (!cell) continue;
        const auto* skill = findRecordAt(skills, place);
        cell->setVisible(skill != nullptr);
        if (skill) showSkill(*cell, **skill);
        auto* frame = cell->getChild<Sprite>("frame-sprite");
        if (frame && place == kCells - 1) frame->setPicture("UI/Common/UI_SkillFrame2.png");
    }
}

}  // namespace Orvanta
