#pragma once

#include <string>
#include <vector>

#include "core/layout/ChildBinder.h"
#include "record/UnsentChoice.h"

namespace engine {
class ListView;
class Widget;
}  // namespace engine

namespace Orvanta {

class GuideHelper;
class ItemBoxWithText;
struct RoleHistoryStageData;

// The stories' page, as the scene and the hub's tab show it: the characters, the chosen one's figure, and the
// stages of that one's story.
class StoryPage : public Node {
public:
    // A row along the lower edge, or a column in which a recruit is chosen at once.
    enum class Form { scene, tab };

    // The guide is that of the page's parent.
    static StoryPage* create(Form form, GuideHelper* guide) { return createObject<StoryPage>(form, guide); }
    using Node::init;
    bool init(Form form, GuideHelper* guide);

    // All of it; in place of a character who is gone, the main team's leader.
    void refresh();
    // Nothing for a character that the player lacks; the list's mark stays where it is.
    void showCharacter(int charInstanceId);
    // Of the character shown; nothing for an index beyond the story.
    void openStage(int index);
    void refreshCharListview();
    void refreshStageListview();
    void refreshCurCharInfo();

private:
    const std::vector<RoleHistoryStageData>& getStages() const;
    ItemBoxWithText* createCharacterBox(const std::string& characterId);
    void fitCharacterList(float length);
    void onCharacterClicked(const std::string& characterId, ItemBoxWithText* box);
    Widget* createStageRow(int index, const RoleHistoryStageData& stage);

    Form m_form = Form::scene;
    GuideHelper* m_guide = nullptr;
    Node* m_rootNode = nullptr;
    // Holds the list of characters and its arrows.
    Node* m_listHolder = nullptr;
    ListView* m_characterList = nullptr;
    ListView* m_stageList = nullptr;
    std::vector<ItemBoxWithText*> m_boxes;
    int m_charInstanceId = -1;
    const UnsentChoice m_character = UnsentChoice::ofHeroes({&m_charInstanceId, 1});
};

}  // namespace Orvanta
