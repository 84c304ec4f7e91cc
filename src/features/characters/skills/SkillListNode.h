#pragma once

#include <functional>
#include <string>
#include <vector>

#include "battle/world/guide/GuideHelper.h"
#include "core/base/LockClick.h"
#include "core/layout/OVUIProtocol.h"
#include "core/layout/loadWidget.h"
#include "features/characters/skills/SkillListType.h"
#include "player/notices/ObservesRecord.h"

namespace Orvanta {

class ButtonWithLabel;
class CharacterData;
class OrvantaRichLabel;
class SkillRow;

// One character's skills, raised one by one or all together. Its host makes a new one for another character.
class SkillListNode : public ObservesRecord<Node>, public OVUIProtocol, public GuideHelper {
public:
    static SkillListNode* create() { return createObject<SkillListNode>(); }
    static SkillListNode* createFromCSB(const std::string& file) { return loadWidget<SkillListNode>(file); }
    // In place of all that the node holds; null when the layout is missing.
    static SkillListNode* showIn(Node& place, int charInstanceId, SkillListType type);

    void initWithInfo(int charInstanceId, SkillListType type);
    void registerNeedToGuideNode() override;
    void OBS_RecordMoneyChanged() override;

    std::function<void()> m_closeCallback;
    std::function<void()> m_skillUpgradedCallback;
    std::function<void()> m_autoUpgradedCallback;

private:
    const CharacterData* findCharacter() const;
    void bindInfoPanel();
    void onReturnTapped();
    void fillRows(SkillListType type);
    SkillRow* _initSkillInfoNode(const CharacterData& character, int index, SkillListType type);
    void _refreshSkillListItemNode(SkillRow& row);
    void updateSkillPointInfoLabel();
    void _refreshTimeInfoLabel();

    void onLevelUpPressed(SkillRow& row);
    void offerAdvance(SkillRow& row, int level);
    void offerSkillPoints();
    void buyLevel(SkillRow& row, int level);
    void finishUpgrade(SkillRow& row, int formerLevel);
    void _autoUpgradeSkill();
    void explainNoAutoUpgrade();
    void _playUpgradeSkillEffect(SkillRow& row, int level);

    static inline LockClick s_levelUpLock;
    static inline LockClick s_oneKeyLock;

    int m_charInstanceId = -1;
    std::vector<SkillRow*> m_rows;
    OrvantaRichLabel* m_skillPointInfoLabel = nullptr;
    ButtonWithLabel* m_returnBtn = nullptr;
};

}  // namespace Orvanta
