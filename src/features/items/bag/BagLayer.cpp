#include "features/items/bag/BagLayer.h"

#include "app/platform/analytics/umengadapter.h"
#include "battle/world/drama/DramaManager.h"
#include "config/ConfigDataManager.h"
#include "core/audio/audio_utils.h"
#include "core/lists/ListRows.h"
#include "core/windows/isHastyTap.h"
#include "core/windows/releaseKeptWindow.h"
#include "engine/director/Director.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/Touch.h"
#include "engine/events/TouchListener.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/ListView.h"
#include "features/items/StackKind.h"
#include "features/items/bag/BagListNode.h"
#include "features/items/bag/ItemInfoItem.h"
#include "player/notices/RecordViews.h"
#include "record/GameRecord.h"
#include "record/PlayerScoped.h"
#include "record/StringDefine.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

namespace {

const FollowsRecord<BagLayer> kFollows(&BagLayer::followRecord);

const PlayerScoped kForget(releaseKeptWindow<BagLayer>);

struct Tab {
    const char* sprite;
    ItemType type;
    const char* filter = "";
    // Its red dot tells of new pieces of this part.
    std::optional<CharacterEquipType> part = {};
};

constexpr int kWeaponTab = 0;
constexpr std::array<Tab, 8> kTabs{{
    {"weaponGround", ItemType::Equip, "Weapon_-1", CharacterEquipType::Weapon},
    {"armorGround", ItemType::Equip, "Body_-1", CharacterEquipType::Body},
    {"helmetGround", ItemType::Equip, "Hat_-1", CharacterEquipType::Hat},
    {"accGround", ItemType::Equip, "Acc_-1", CharacterEquipType::Acc},
    {"materialGround", ItemType::Material},
    {"itemGround", ItemType::Consumables},
    {"fragmentGround", ItemType::Fragment},
    {"petGemGround", ItemType::Mixed},
}};

std::string getDotKey(const Tab& tab) {
    if (tab.part) return NoticeManager::getBagEquipBtnKey(static_cast<int>(*tab.part));
    return tab.type == ItemType::Fragment ? NoticeManager::getBagFragmentBtnKey() : "";
}

void markAsSeen(const Tab& tab) {
    if (tab.part) NoticeManager::getInstance()->hadShowBagEquip(static_cast<int>(*tab.part));
}

void rebuildCells(ItemType type) {
    using enum ItemType;
    const auto kinds =
        type == Mixed ? std::vector{Material, Consumables, PetGem, Extra, TreasureBox} : std::vector{type};
    for (const ItemType kind : kinds) PackDataMangaer::getInstance()->refreshCellData(kind, UITypeName::None);
}

}  // namespace

BagLayer::BagLayer() {
    BagLayer::init();
    GameRecord::getInstance()->m_bagWindowBuilt = true;
}

bool BagLayer::init() {
    if (!initWithLayout("UI/PackLayerRes/BagLayer.csb", {
                                                            bind("ItemInfo", m_details),
                                                            bind("BagItem/bagListNode", m_grid),
                                                            bind("BagItem/bagKongNode", m_emptyHint),
                                                            bind("BagItem/ButtonBack", m_closeButton),
                                                            onTap("BagItem/ButtonBack", [this] { close(); }),
                                                        }))
        return false;
    m_grid->m_columns = 4;
    m_grid->m_boxScale = 0.88f;
    m_grid->m_margin = 10;
    m_grid->setColGap(5);
    m_grid->setRowGap(6);
    m_grid->m_clickCallback = [this](ItemBoxWithText* box, ItemBoxTouchEventType event) {
        if (event == ItemBoxTouchEventType::clicked) onItemTapped(*box);
    };
    bindTabs();
    listenToTouches();
    setInOutMode(InOutType::Right, 0.14f);
    return true;
}

void BagLayer::bindTabs() {
    for (const Tab& tab : kTabs) {
        auto* sprite = ChildBinder(m_rootNode).g<Sprite*>(std::string("BagItem/rightAllNode/") + tab.sprite);
        m_tabs.push_back(sprite);
        if (const std::string key = getDotKey(tab); !key.empty())
            NoticeManager::getInstance()->registerNode(key, sprite);
    }
    highlightTab(kWeaponTab);
}

void BagLayer::listenToTouches() {
    TouchListener* listener = TouchListener::create();
    listener->setSwallowTouches(true);
    listener->onTouchBegan = [this](Touch* touch, Event*) {
        const int tab = findTabAt(touch);
        if (tab != kNoTab) audio_utils::playUISound("click");
        m_curTab = tab == kWeaponTab && m_curTab == kWeaponTab ? kNoTab : tab;
        return true;
    };
    listener->onTouchMoved = [this](Touch* touch, Event*) {
        const Vec2 delta = touch->getDelta();
        if (static_cast<int>(std::max(std::abs(delta.x), std::abs(delta.y))) > 20) m_curTab = kNoTab;
    };
    listener->onTouchEnded = [this](Touch* touch, Event*) {
        m_curTab == kNoTab ? onTouchBesideTabs(touch) : onTabTouchEnded(touch);
    };
    events().addListener(listener, this);
}

int BagLayer::findTabAt(Touch* touch) const {
    const auto found = std::ranges::find_if(m_tabs, [touch](const Sprite* tab) {
        return tab->isVisible() &&
               tab->getBoundingBox().containsPoint(tab->getParent()->convertTouchToNodeSpace(touch));
    });
    return found == m_tabs.end() ? kNoTab : static_cast<int>(found - m_tabs.begin());
}

void BagLayer::onTabTouchEnded(Touch* touch) {
    highlightTab(kNoTab);
    if (findTabAt(touch) != m_curTab) return;
    markAsSeen(kTabs[m_curTab]);
    audio_utils::playUISound(SoundID::SD_BAG_SWITCH);
    highlightTab(m_curTab);
    refreshCurTab();
}

void BagLayer::onTouchBesideTabs(Touch* touch) {
    if (isHastyTap() || DramaManager::getGlobalDramaManager()->isDramaPlaying() || m_details->isVisible())
        return;
    const Node* ground = m_rootNode->getChildByName("packUI_bg1");
    const float leftEdge = ground ? ground->getBoundingBox().origin.x : kDesignSize.width / 2 - 80;
    if (convertTouchToNodeSpace(touch).x < leftEdge) close();
}

void BagLayer::highlightTab(int chosen) {
    for (int tab = 0; tab < std::ssize(m_tabs); ++tab) {
        m_tabs[tab]->setPicture(tab == chosen ? "UI/PackLayerRes/UI_Button7.png"
                                              : "UI/PackLayerRes/UI_Button8.png");
        m_tabs[tab]->setPositionX(tab == chosen ? -10.0f : 0.0f);
    }
}

void BagLayer::onEnter() {
    ModuleUI::onEnter();
    rebuildCells(ItemType::All);
    if (m_curTab != kWeaponTab) audio_utils::playUISound("nodePoint");
    showWeaponTab();
    markAsSeen(kTabs[kWeaponTab]);
}

void BagLayer::onExit() {
    if (m_curTab != kNoTab) markAsSeen(kTabs[m_curTab]);
    ModuleUI::onExit();
}

// After a tap on an item no tab is current: the list stays. Only the collection, to which a role's fragment
// leads, spends what the details show.
void BagLayer::onReShow() {
    refreshCurTab();
    const FragmentDataInfo* shown = m_details->isVisible() ? m_details->findShownFragment() : nullptr;
    if (shown) recount(shown->id);
}

void BagLayer::followRecord() {
    const bool hasDetails = m_details->isVisible();
    refillInPlace(*m_grid->getListView(), [this] {
        rebuildCells(m_listedType);
        updateListByType(m_listedType, std::string(m_listedFilter));
        m_grid->fillAtOnce();
    });
    const auto& cells = m_grid->getCells();
    const auto shown =
        std::ranges::find_if(cells, [this](const auto& cell) { return m_details->shows(cell); });
    if (hasDetails && shown != cells.end()) m_details->showCell(*shown);
}

void BagLayer::navToReinforce() {
    if (m_curTab == kWeaponTab) return;
    audio_utils::playUISound("nodePoint");
    rebuildCells(ItemType::Equip);
    showWeaponTab();
}

void BagLayer::showWeaponTab() {
    m_curTab = kWeaponTab;
    highlightTab(m_curTab);
    updateListByType(kTabs[m_curTab].type, kTabs[m_curTab].filter);
}

void BagLayer::refreshCurTab() {
    if (m_curTab == kNoTab) return;
    rebuildCells(kTabs[m_curTab].type);
    updateListByType(kTabs[m_curTab].type, kTabs[m_curTab].filter);
}

void BagLayer::updateListByType(ItemType type, const std::string& filter) {
    m_listedType = type;
    m_listedFilter = filter;
    m_details->setVisible(false);
    m_grid->setBagItemsWithBagListByType(type, filter, false);
    showIfEmpty();
    if (m_parentGuideHelper)
        m_parentGuideHelper->registerNodeToGuideMap(m_grid->getFirstBox(), "guide_packageUISlot_1",
                                                    "packageUISlot_1");
}

void BagLayer::closeGaps(ItemType type, const std::string& filter) {
    m_grid->refreshBoxListLayout(type, filter);
    showIfEmpty();
}

void BagLayer::showIfEmpty() {
    m_emptyHint->setVisible(m_grid->getListView()->getItemCount() == 0);
}

void BagLayer::onItemTapped(ItemBoxWithText& box) {
    audio_utils::playUISound("click");
    box.setBagNodeIsChecked(true);
    if (const auto choose = m_reinforceCallback) return choose(box.m_cellData.equipInstanceId);
    m_details->showCell(box.m_cellData);
    m_details->attachToGuideParent(m_parentGuideHelper);
    finishGuideStep();
}

void BagLayer::setBagForReinforce(bool isOn, const std::function<void(int)>& onChosen,
                                  int preselectedInstanceId) {
    m_reinforceCallback = isOn ? onChosen : nullptr;
    for (std::size_t tab = 0; tab < kTabs.size(); ++tab)
        if (kTabs[tab].type != ItemType::Equip)
            m_tabs[tab]->setVisible(!isOn && kTabs[tab].type != ItemType::Consumables);
    m_grid->m_preselectedInstanceId = preselectedInstanceId;
}

void BagLayer::recount(const std::string& itemId) {
    const StackKind* kind = findStackKind(ConfigDataManager::getInstance()->getItemDataByName(itemId)->Type);
    if (!kind) return;
    m_grid->updateStackBox(kind->type, itemId);
    if (kind->isAlwaysRelisted || GameRecord::getInstance()->getItemInfoItemCount(itemId) < 1) {
        closeGaps(kind->tab, "");
        PackDataMangaer::getInstance()->refreshCellData(kind->type, UITypeName::None);
    }
    refreshItemInfo(itemId);
}

void BagLayer::refreshItemInfo(const std::string& itemId) {
    m_details->refreshIcon(itemId);
    const bool isStack = findStackKind(ConfigDataManager::getInstance()->getItemDataByName(itemId)->Type);
    if (isStack && GameRecord::getInstance()->getItemInfoItemCount(itemId) < 1) m_details->setVisible(false);
}

void BagLayer::close() {
    if (!isOnTop()) return;
    umengadapter::popPage(StringDefine::MAIN_BAG_UI);
    setBagForReinforce(false, nullptr, -1);
    closeWindow();
    finishGuideStep();
}

void BagLayer::registerNeedToGuideNode() {
    if (m_parentGuideHelper)
        m_parentGuideHelper->registerNodeToGuideMap(m_closeButton, "guide_bagClose", "bagClose");
}

}  // namespace Orvanta
