#include "modes/pve/story/StoryPage.h"

#include "battle/actors/EntityCreateHelper.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/world/drama/DramaManager.h"
#include "battle/world/files/StageInfo.h"
#include "battle/world/guide/GuideHelper.h"
#include "config/ConfigDataManager.h"
#include "config/LocaleManager.h"
#include "config/StageInfoConfigManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/base/FindRecord.h"
#include "core/layout/ChildBinder.h"
#include "core/layout/NodeHelpers.h"
#include "core/lists/ListRows.h"
#include "engine/layout/LayoutLoader.h"
#include "engine/render/Sprite.h"
#include "engine/ui/ListView.h"
#include "features/characters/collection/CharRecruitInfoUI.h"
#include "modes/pve/ModePage.h"
#include "modes/pve/story/RoleHistoryPreFightUI.h"
#include "player/items/ItemAndRoleWindows.h"
#include "player/items/ItemBoxWithText.h"
#include "record/GameRecord.h"
#include "record/OwnedEntities.h"
#include "record/types/RoleHistoryStageData.h"

namespace Orvanta {

namespace {

constexpr float kWidestRow = 800;
constexpr float kBoxGap = 30;
constexpr float kStageRowHeight = 102;

GameRecord& record() {
    return *GameRecord::getInstance();
}

}  // namespace

bool StoryPage::init(Form form, GuideHelper* guide) {
    const bool isTab = form == Form::tab;
    m_rootNode = layout_loader::load(isTab ? "UI/RoleHistoryUI/RoleHistorySceneV3.csb"
                                           : "UI/RoleHistoryUI/RoleHistoryScene.csb");
    if (!Node::init() || !m_rootNode) return false;
    m_form = form;
    m_guide = guide;
    addChild(m_rootNode);
    const std::string exit = isTab ? "closeBtn" : "backBtn";
    m_listHolder = isTab ? ChildBinder(m_rootNode).g<Node*>("leftNode") : m_rootNode;
    bindChildren(m_rootNode,
                 {coverScreen("Lz_Bg_124"), leadToTown(exit), bind("rightNode/stageListview", m_stageList)});
    bindChildren(m_listHolder, {bind("charListview", m_characterList)});
    DramaManager::getGlobalDramaManager()->m_curGuideHelper = guide;
    guide->registerNodeToGuideMap(m_rootNode->getChildByName(exit), "guide_historyReturn", "historyReturn");

    refresh();
    announcePage(*this, "roleHistorySceneShow");
    return true;
}

void StoryPage::refresh() {
    const bool isOwned = record().m_characterDataMap.contains(m_charInstanceId);
    showCharacter(isOwned ? m_charInstanceId : record().getCurRoleId(StageType::Normal, 0));
    refreshCharListview();
}

void StoryPage::showCharacter(int charInstanceId) {
    if (!record().m_characterDataMap.contains(charInstanceId)) return;
    m_charInstanceId = charInstanceId;
    refreshCurCharInfo();
    refreshStageListview();
}

void StoryPage::openStage(int index) {
    const RoleHistoryStageData* stage = findRecordAt(getStages(), index);
    RoleHistoryPreFightUI* window = stage ? RoleHistoryPreFightUI::create() : nullptr;
    if (!window) return;
    window->setStageInfo(stage->stageId, clampedDifference(stage->maxEnterTimes, stage->curEnterTimes));
    // It may have brought a level.
    window->m_afterSweep = [page = RefPtr(this)] {
        if (page->isRunning()) page->showCharacter(page->m_charInstanceId);
    };
    showWindow(window)->attachToGuideParent(m_guide);
    m_guide->finishGuideStep();
}

void StoryPage::refreshCharListview() {
    m_boxes.clear();
    m_characterList->removeAllItems();
    float length = 0;
    for (const std::string& characterId : ConfigDataManager::getInstance()->m_mainCharIdVec) {
        ItemBoxWithText* box = createCharacterBox(characterId);
        if (!box) continue;
        const Size size = box->getBoundingBox().size;
        const float step = size.width * 0.8f + kBoxGap;
        const Size cell = m_form == Form::tab ? Size(m_characterList->getContentSize().width, step)
                                              : Size(step, m_characterList->getContentSize().height);
        box->setPosition(cell.width / 2, cell.height / 2);
        m_characterList->pushBackCustomItem(createListCell(box, cell));
        m_boxes.push_back(box);
        length += step;
    }
    fitCharacterList(length);
}

void StoryPage::refreshStageListview() {
    m_stageList->removeAllItems();
    m_stageList->setSwallowTouches(false);
    int index = 0;
    for (const RoleHistoryStageData& stage : getStages())
        if (Widget* row = createStageRow(index++, stage)) m_stageList->pushBackCustomItem(row);
}

void StoryPage::refreshCurCharInfo() {
    const CharacterData* character = findRecord(record().m_characterDataMap, m_charInstanceId);
    const CharacterEntInfo* info =
        character ? ConfigDataManager::getInstance()->getCharacterEntInfoById(character->m_infoId) : nullptr;
    if (!info) return;
    record().setCurRoleHistoryInfoId(info->Id);
    Node* stand = nullptr;
    bindChildren(m_rootNode,
                 {bind("charNode", stand),
                  showText("charInfoLabel", localized("id_charInfo_%d_%s", GameRecord::getUserLevel(),
                                                      localized(info->visual.Title)))});
    stand->removeAllChildren();
    EntityObject* figure = EntityCreateHelper::createPlayerByRoleData(character, "player", true);
    if (!figure) return;
    figure->tryStandByBehavior(EntityIdleType::Normal);
    stand->addChild(figure);
}

const std::vector<RoleHistoryStageData>& StoryPage::getStages() const {
    const CharacterData* character = findRecord(record().m_characterDataMap, m_charInstanceId);
    return record().getRoleHistoryStageDataList(character ? character->m_infoId : "");
}

ItemBoxWithText* StoryPage::createCharacterBox(const std::string& characterId) {
    const CharacterEntInfo* info = ConfigDataManager::getInstance()->getCharacterEntInfoById(characterId);
    ItemBoxWithText* box = info ? ItemBoxWithText::createFromCSB() : nullptr;
    if (!box) return nullptr;
    const CharacterData* owned = findOwnedCharacter(characterId);
    box->setName(characterId);
    box->setSwallowTouches(false);
    box->m_longPressTime = 1;
    box->setScale(0.9f);
    box->setIconWithFile(info->visual.HeadIcon);
    if (m_form == Form::scene) box->setColorLevelByRarity(info->visual.Rarity);
    if (m_form == Form::tab && owned) box->setCharAdvanceLev(*owned);
    if (m_form == Form::scene || owned) box->setStarNumByRarity(info->visual.Rarity);
    if (owned && owned->m_saveInstanceId == m_charInstanceId) box->setIsChecked(true, true);
    setNodeGray(box, !owned);
    box->m_touchCallback = [this, characterId](ItemBoxWithText* touched, ItemBoxTouchEventType event) {
        if (event == ItemBoxTouchEventType::clicked) onCharacterClicked(characterId, touched);
    };
    return box;
}

void StoryPage::fitCharacterList(float length) {
    const float height = m_characterList->getContentSize().height;
    const bool isTooLong = length > (m_form == Form::tab ? height : kWidestRow);
    for (const char* arrow : {"jiantouArm1", "jiantouArm2"})
        ChildBinder(m_listHolder).g<Node*>(arrow)->setVisible(isTooLong);
    for (const char* button : {"leftBtn", "rightBtn"})
        ChildBinder(m_rootNode).g<Widget*>(button)->setTouchEnabled(isTooLong);
    if (m_form == Form::tab) return;
    m_characterList->setContentSize({std::min(length, kWidestRow), height});
    m_characterList->setAnchorPoint({0.5f, m_characterList->getAnchorPoint().y});
}

void StoryPage::onCharacterClicked(const std::string& characterId, ItemBoxWithText* box) {
    if (const CharacterData* owned = findOwnedCharacter(characterId)) {
        showCharacter(owned->m_saveInstanceId);
        for (ItemBoxWithText* other : m_boxes) other->setIsChecked(false, true);
        return box->setIsChecked(true, true);
    }
    CharRecruitInfoUI* window = showUnlockRoleUI(characterId);
    if (!window || m_form != Form::tab) return;
    window->m_recruitedCallback = [page = RefPtr(this)](int charInstanceId) {
        if (!page->isRunning()) return;
        page->showCharacter(charInstanceId);
        page->refreshCharListview();
    };
}

Widget* StoryPage::createStageRow(int index, const RoleHistoryStageData& stage) {
    Node* row = layout_loader::load("UI/RoleHistoryUI/HistoryStageNode.csb");
    if (!row) return nullptr;
    const bool isOpen = GameRecord::getUserLevel() >= stage.unlockLevel;
    const StageInfo& info = *StageInfoConfigManager::getInstance()->getStageInfoByStageName(stage.stageId);
    Node* iconPlace = nullptr;
    Node* background = nullptr;
    Widget* button = nullptr;
    bindChildren(
        row, {bind("iconNode", iconPlace), bind("bg", background), bind("infoBtn", button),
              showText("titleLabel", localized(info.simpleInfo.stageTitle)),
              showText("descLabel", isOpen ? localized("id_roleHistory_enterTimes_%d_%d", stage.curEnterTimes,
                                                       stage.maxEnterTimes)
                                           : localized("id_roleHistory_unlock_%d", stage.unlockLevel))});
    iconPlace->addChild(createIcon(stage.stageIcon, 80));
    button->setSwallowTouches(false);
    if (isOpen) {
        button->addClickEventListener([this, index](Ref*) { openStage(index); });
        m_guide->registerNodeToGuideMap(row, "guide_skillStoryFight", "skillStoryFight");
    }
    return createListCell(row, {background->getContentSize().width, kStageRowHeight});
}

}  // namespace Orvanta
