#pragma once

#include <string>

#include "core/widgets/ButtonWithLabel.h"
#include "features/characters/skills/SkillListType.h"

namespace Orvanta {

class CharacterData;
class OrvantaRichLabel;
struct SkillCompositeInfo;

// One skill of a list: its level, what the next one costs, and its description while the icon is held.
class SkillRow : public Widget {
public:
    // Null for an unknown skill.
    static SkillRow* create(const CharacterData& character, int index, SkillListType type) {
        return createObject<SkillRow>(character, index, type);
    }
    using Widget::init;
    bool init(const CharacterData& character, int index, SkillListType type);

    void refresh(const CharacterData& character);
    // Sound and lights; the last digits of the level jump, one more for each nine that this number ends in.
    void celebrate(int number);

    ButtonWithLabel::ColorType getGrayColorType() const;
    ButtonWithLabel::ColorType getYellowColorType() const;
    const std::string& getSkillId() const { return m_skillId; }
    int getIndex() const { return m_index; }
    ButtonWithLabel* getButton() const { return m_button; }
    bool isAtAdvanceStep() const;

private:
    void showIcon(const CharacterData& character, const SkillCompositeInfo& skill);
    void fitToBoard();
    void bindDescription();
    void createDescriptionLabel();
    void showDescription(bool isShown);
    void hideWhenCovered();
    void showLock(const CharacterData& character, const SkillCompositeInfo& skill);

    std::string m_skillId;
    int m_index = 0;
    int m_level = 0;
    SkillListType m_type = SkillListType::SkillWindow;

    Node* m_root = nullptr;
    Node* m_descriptionBack = nullptr;
    OrvantaRichLabel* m_descriptionLabel = nullptr;
    OrvantaRichLabel* m_levelLabel = nullptr;
    Label* m_costLabel = nullptr;
    Label* m_unlockLabel = nullptr;
    ButtonWithLabel* m_button = nullptr;
};

}  // namespace Orvanta
