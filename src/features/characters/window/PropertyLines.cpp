#include "features/characters/window/PropertyLines.h"

#include "battle/actors/entity/EntityProperty.h"
#include "config/LocaleManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/ChildBinder.h"
#include "record/types/CharacterData.h"

namespace Orvanta {

void PropertyLines::show(const std::string& label, const std::string& captionKey,
                         const std::string& value) const {
    ChildBinder(&parent).g<OrvantaRichLabel*>(label)->setString(localized(captionKey) + separator + value);
}

void PropertyLines::showProperties(const CharacterData& character) const {
    const auto [attack, defence, hp, skill] = character.calcBasicBattleProperty(-1);
    const auto whole = [](const EntityProperty& property) {
        return std::to_string(static_cast<long long>(property.getProperty()));
    };
    show("atk-richlabel", "Atk", whole(attack));
    show("def-richlabel", "Def", whole(defence));
    show("hp-richlabel", "Hp", whole(hp));
    show("skill-richlabel", "Skill", whole(skill));
}

}  // namespace Orvanta
