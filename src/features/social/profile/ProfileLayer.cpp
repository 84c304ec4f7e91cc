/*
 * Puts together the player's own profile from the record, the stage and talent managers and the
 * session's account name. init() binds the layout first, as the later steps work on the bound
 * nodes, then adds the blocks in list order and builds the title panel before it opens the info
 * tab. From then on the tabs only switch which of two nodes is visible. Name and icon change in
 * windows of their own, and the profile reads the new values back from the record. The title panel
 * observes TitleMgr only between onEnter() and onExit().
 */
#include "features/social/profile/ProfileLayer.h"

#include "app/platform/channels/PlayerNames.h"
#include "battle/actors/EntityCreateHelper.h"
#include "battle/actors/entity/EntityObject.h"
#include "battle/world/files/StageInfo.h"
#include "config/LocaleManager.h"
#include "config/StageInfoConfigManager.h"
#include "core/base/ClampedNumbers.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/RichTextMarkup.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/lists/ListRows.h"
#include "core/text/TextHelpers.h"
#include "core/widgets/StarInfoNode.h"
#include "engine/ui/CheckBox.h"
#include "engine/ui/ListView.h"
#include "features/activities/titles/TitleMgr.h"
#include "features/characters/growth/TalentManager.h"
#include "features/social/profile/ChangeIconLayer.h"
#include "features/social/profile/HeadIcons.h"
#include "features/social/profile/ProfileBlocks.h"
#include "features/social/profile/RenameLayer.h"
#include "features/social/ranks/RankUIDataManager.h"
#include "player/items/ItemBoxWithText.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "record/types/TalentNodeConfig.h"
#include "server/ServerSession.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {
namespace {

// Whatever getTab() returns has to be a name that choseTab() accepts, since the two are handed
// over as a pair.
const FollowsRecord<ProfileLayer> kFollows(&ProfileLayer::getTab, &ProfileLayer::choseTab);

GameRecord& record() {
    return *GameRecord::getInstance();
}

std::string getOwnHeadIcon() {
    return getHeadIconOrFirst(record().getPlayerHeadIconIdx());
}

void addCharacters(ListView& list) {
    std::vector<ProfileCharacter> characters;
    for (const auto& [id, character] : record().m_characterDataMap)
        characters.push_back({character.m_infoId, character.m_saveStarLevel, character.m_advanceLv});
    // The highest advance level comes first and a character without one last; equal ones keep the
    // order of the map.
    std::ranges::stable_sort(characters, std::greater(), &ProfileCharacter::advanceLevel);
    addCharacterBlock(list, characters, {.pitch = 90, .scale = 0.65f});
}

// The stage that the player is at; the last one when all are won.
int getShownStage() {
    constexpr int kLastProbed = 49;
    // The cap makes 50 the highest stage looked up below.
    const int won = std::min(StageRecordManager::getInstance()->getMaxUnlockStageIdx(), kLastProbed);
    // With 12 won, stage 13 is looked up: if it has a map it is the one shown, otherwise 12 is. A
    // stage that doesn't exist is told by its empty mapMapping, not by null.
    const StageInfo* next =
        StageInfoConfigManager::getInstance()->getStageInfoByStageName(localized("stage%d", won + 1));
    return next->mapMapping.empty() ? won : won + 1;
}

void addStage(ListView& list) {
    const ChildBinder block(addProfileBlock(list, "ProfileStageNode.csb", 100));
    const int stage = getShownStage();
    const int section = clampedSum(StageRecordManager::getInstance()->getMaxUnlockSectionIdx(), 1);
    // The title's key contains the number, such as stage13Title, while the other two texts take it
    // as an argument. A place that the layout lacks is skipped.
    for (const auto& [place, text] :
         {std::pair{"sectionNode", localized("Section%d", section)},
          {"stageNode", localized("Stage%d", stage)},
          {"titleNode", localized(createStringFromFormat("stage%dTitle", stage))}})
        if (Node* node = block.g<Node*>(place))
            node->addChild(TTFLabelHelper::createRichLabel(text, 25, 800));
}

Widget* createProfileTalentNode() {
    constexpr int kNodesPerTier = 10;
    const TalentManager& talents = *TalentManager::getInstance();
    const TalentNodeConfig* next = talents.getOnlineNodeConfig();
    // Index 23 puts 3 in jieLabel (23 / 10 + 1) and 3 in jiLabel (23 % 10). A negative index
    // counts as 0 and gives 1 and 0.
    const int index = std::max(talents.getCurNodeIndex(), 0);
    Widget* block = loadListRow("UI/PlayerProfileUI/ProfileTalentNode.csb", "root-layout");
    bindChildren(block, {
                            showText("jieLabel", localized("id_dijie_%d", index / kNodesPerTier + 1)),
                            showText("jiLabel", localized("id_diji_%d", index % kNodesPerTier)),
                            showText("nameLabel", next ? localized(next->name) : ""),
                            showText("powerLabel", localized("id_total_power_%d", talents.getPower())),
                        });
    return block;
}

}  // namespace

bool ProfileLayer::init() {
    // The account name loses its markup so that it can't alter the colour set for it here.
    const std::string account = "[]" + localized("Account:") + "  [fontColor=0#255#0]" +
                                withoutMarkup(serverSession().getAccountName());
    // The tab entries come into being in the map as they are bound. A std::map keeps its entries
    // in place, so adding the second doesn't upset the binding of the first.
    if (!initWithLayout("UI/PlayerProfileUI/ProfileLayer.csb",
                        {
                            onTap("closeBtn", [this] { closeWindow(); }),
                            showText("nameRichLabel", account),
                            bind("listView", m_infoList),
                            bind("role-title-node", m_titleNode),
                            bind("tabs-btn/info-tab", m_tabs["info"]),
                            bind("tabs-btn/title-tab", m_tabs["title"]),
                        }))
        return false;
    showLeader();
    addBasics();
    addCharacters(*m_infoList);
    addStage(*m_infoList);
    if (Widget* talents = createProfileTalentNode()) m_infoList->pushBackCustomItem(talents);
    initRoleTitleNode();
    choseTab("info");
    return true;
}

// Needs the panel that init() has built. TitleMgr gets the panel's address, so it must not be
// replaced or destroyed until onExit() has taken it off again.
void ProfileLayer::onEnter() {
    ModuleUI::onEnter();
    TitleMgr::getInstance()->AddObserver(&*m_titles);
}

void ProfileLayer::onExit() {
    TitleMgr::getInstance()->RemoveObserver(&*m_titles);
    ModuleUI::onExit();
}

// Without a leader the places stay empty. When only the figure can't be made, stars and title
// still appear.
void ProfileLayer::showLeader() {
    const CharacterData* leader = record().getCurRoleData(StageType::Normal, 0);
    if (!leader) return;
    const ChildBinder children(m_rootNode);
    if (EntityObject* figure = EntityCreateHelper::createPlayerByRoleData(leader, "charEnt", true)) {
        figure->setPosition(0, 0);
        figure->setScale(0.7f);
        children.g<Node*>("charNode")->addChild(figure, 0, "charEnt");
    }
    StarInfoNode* stars = StarInfoNode::create(leader->m_saveStarLevel);
    stars->setScale(0.6f);
    children.g<Node*>("starNode")->addChild(stars);
    bindChildren(m_rootNode, {showText("titleText", localized(leader->m_saveTitle))});
}

void ProfileLayer::addBasics() {
    m_basics = addBasicBlock(*m_infoList,
                             {getOwnHeadIcon(), record().getPlayerName(), record().getVisualBattlePoint(true),
                              GameRecord::getUserLevel(), record().m_teamExp});
    if (!m_basics) return;
    ItemBoxWithText* head = nullptr;
    bindChildren(m_basics, {bind("headIconNode", head), onTap("gaimingBtn", [this] { openRenaming(); })});
    // The taps are added here and not in addBasicBlock(), because another player's card uses that
    // block too.
    head->m_touchCallback = [this](ItemBoxWithText*, ItemBoxTouchEventType event) {
        if (event == ItemBoxTouchEventType::clicked) openIconPicker();
    };
}

void ProfileLayer::initRoleTitleNode() {
    NoticeManager::getInstance()->registerNode("title_tab", m_tabs["title"]);
    // A tap on the open tab has switched it off; choosing it again puts that right.
    for (const auto& [name, tab] : m_tabs)
        tab->addEventListener([this, own = name](Ref*, CheckBox::EventType) { choseTab(own); });
    m_titles.emplace(*m_titleNode);
}

// The title node's visibility is the only note of which tab is open.
std::string ProfileLayer::getTab() const {
    return m_titleNode->isVisible() ? "title" : "info";
}

// A name other than the two unchecks both tabs and hides both pages.
void ProfileLayer::choseTab(const std::string& name) {
    for (const auto& [own, tab] : m_tabs) tab->setSelected(own == name);
    m_titleNode->setVisible(name == "title");
    m_infoList->setVisible(name == "info");
}

void ProfileLayer::openRenaming() {
    RenameLayer* window = showWindow(RenameLayer::create());
    if (!window) return;
    // The name label of this window isn't touched here; onReShow() sets it from the record.
    window->m_onRenamed = [] { RankUIDataManager::getInstance()->clearLearderBoardTmpMap(); };
}

void ProfileLayer::onReShow() {
    if (m_basics) bindChildren(m_basics, {showText("idText", getNoname(record().getPlayerName()))});
}

void ProfileLayer::openIconPicker() {
    // m_basics is set by now: the picker opens from a tap that addBasics() installs only when the
    // block exists. The RefPtr keeps that block alive as long as the callback, even past this
    // window. ChangeIconLayer stores the new index before it calls back, so getOwnHeadIcon() finds
    // the new picture.
    if (ChangeIconLayer* window = showWindow(ChangeIconLayer::create()))
        window->m_onIconChanged = [basics = RefPtr(m_basics)] { showProfileHead(*basics, getOwnHeadIcon()); };
}

}  // namespace Orvanta
