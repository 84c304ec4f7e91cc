/*
 * Drives an item box with simulated touches, item data and its setters, and checks the events it
 * reports and the parts it shows. The fixture puts one box into a running scene, and the box's
 * callback appends each event to m_events; takeEvents empties that record, so one test can check
 * several gestures in turn. Tests that need items first enter them in the config tables with
 * addItem, and cellOf then looks them up and wraps them for setData. The tables and the player's
 * record are singletons that TearDown deletes, so entries of one test do not reach the next.
 */
#include "player/items/ItemBoxWithText.h"

#include <gmock/gmock.h>

#include "app/start/registReaders.h"
#include "config/ConfigDataManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/layout/NodeHelpers.h"
#include "core/windows/ModuleUI.h"
#include "engine/armature/Armature.h"
#include "engine/armature/Bone.h"
#include "engine/events/EventDispatcher.h"
#include "engine/events/TouchListener.h"
#include "engine/io/FileUtils.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Scene.h"
#include "engine/ui/ListView.h"
#include "record/GameRecord.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

using testing::ElementsAre;
using Event = ItemBoxTouchEventType;
constexpr auto began = Event::touchBegan, ended = Event::touchEnded, clicked = Event::clicked,
               held = Event::longPressBegan, letGo = Event::longPressEnded;

// A box of 108 x 108 points in the middle of an empty scene.
class ItemBoxWithTextTest : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        registReaders();
        m_scene = runScene();
        m_box = ItemBoxWithText::createFromCSB();
        // Centred here, the box covers x 446 to 554 and y 246 to 354. The touch positions in the
        // tests are chosen against these edges.
        m_box->setPosition(500, 300);
        m_box->m_touchCallback = [this](ItemBoxWithText*, Event event) { m_events.push_back(event); };
        m_scene->addChild(m_box);
    }
    void TearDown() override {
        // The fixture's own reference has to go before the engine is torn down, or the box would
        // outlive the scene it belongs to.
        m_box = nullptr;
        EngineTest::TearDown();
        ConfigDataManager::deleteInstance();
        GameRecord::deleteInstance();
    }

    // Hands over the events so far and leaves the record empty, so the next check sees just what
    // came after this call.
    std::vector<Event> takeEvents() { return std::exchange(m_events, {}); }
    bool isShown(const std::string& child) const { return m_box->getChildByName(child)->isVisible(); }
    // A hidden label counts as empty text, whatever string it may still hold.
    std::string innerText() const {
        return m_box->getInnerLabel()->isVisible() ? m_box->getInnerLabel()->getString() : "";
    }
    // Compares texture objects, not file names, and so relies on a second load of the same file
    // giving the same cached texture. A sprite without a texture does not match, which keeps two
    // failed loads from passing as equal.
    static bool shows(const Sprite* sprite, const std::string& file) {
        return sprite->getTexture() && sprite->getTexture() == Sprite::create(file)->getTexture();
    }

    static void addItem(const std::string& id, ItemType type, int rarity) {
        ItemDataInfo item;
        item.ItemID = id;
        item.ItemName = "Name of " + id;
        item.Type = type;
        item.Rarity = rarity;
        ConfigDataManager::getInstance()->addItemData(id, item);
    }
    // The item must have been entered with addItem before, since its data is looked up by id here.
    static CellItemDataInfo cellOf(const std::string& id, int count) {
        CellItemDataInfo cell;
        cell.count = count;
        cell.itemData = ConfigDataManager::getInstance()->getItemDataByName(id);
        return cell;
    }

    Scene* m_scene = nullptr;
    RefPtr<ItemBoxWithText> m_box;
    std::vector<Event> m_events;
};

TEST_F(ItemBoxWithTextTest, ReportsTapsAndLongPresses) {
    tap(550, 350);
    EXPECT_THAT(takeEvents(), ElementsAre(began, ended, clicked));
    // Holding for 1.6 seconds is enough for a long press. Its release then ends with
    // longPressEnded in place of clicked.
    press(500, 300);
    run(1.6f);
    EXPECT_THAT(takeEvents(), ElementsAre(began, held));
    release(500, 300);
    EXPECT_THAT(takeEvents(), ElementsAre(ended, letGo));
    // 560 is 60 points from the middle, beyond the half width of 54, so the box hears nothing.
    tap(560, 300);
    EXPECT_THAT(takeEvents(), ElementsAre());
}

TEST_F(ItemBoxWithTextTest, AFingerThatHasLeftIsNoTapAnyMore) {
    press(500, 300);
    // 600 lies outside the box. Coming back does not undo that: the two seconds that follow bring
    // no long press, and the release brings touchEnded without a click.
    move(600, 300);
    move(500, 300);
    EXPECT_TRUE(m_box->isMovedOut());
    run(2);
    release(500, 300);
    EXPECT_THAT(takeEvents(), ElementsAre(began, ended));
}

TEST_F(ItemBoxWithTextTest, AFingerThatScrollsIsNoTap) {
    // Stands in for a scrolling container: it claims the touch and marks it as scrolling at each
    // move. The moves to 510 and 520 stay inside the box, so the mark alone has to prevent the
    // click. The long press had already begun, so its end is still reported.
    TouchListener* slider = TouchListener::create();
    slider->onTouchBegan = [](Touch* touch, engine::Event*) { return touch->isDown(); };
    slider->onTouchMoved = [](Touch* touch, engine::Event*) { touch->setScrolling(true); };
    director().events().addListener(slider, m_scene);
    press(500, 300);
    run(1.6f);
    move(510, 300);
    move(520, 300);
    release(520, 300);
    EXPECT_THAT(takeEvents(), ElementsAre(began, held, ended, letGo));

    // The same with a real list. Five rows of 120 points make 600 in a view of 200, so there is
    // something to scroll.
    ListView* list = ListView::create();
    list->setContentSize({200, 200});
    for (int i = 0; i < 5; ++i) {
        Widget* row = Widget::create();
        row->setContentSize({200, 120});
        list->pushBackCustomItem(row);
    }
    m_scene->addChild(list);
    m_box->setPosition(100, 60);
    list->getItem(0)->addChild(m_box);
    // The first row fills y 80 to 200 of the list, so a box at 60 within it has its middle at 140.
    // The finger then moves 30 points, less than the half height of 54.
    press(100, 140);
    for (const float y : {150.f, 160.f, 170.f}) move(100, y);
    release(100, 170);
    EXPECT_THAT(takeEvents(), ElementsAre(began, ended));
}

TEST_F(ItemBoxWithTextTest, DisabledItStillTellsThatItIsTouched) {
    // Disabling takes away the click and the long press but leaves began and ended. Silence needs
    // setTouchEnabled(false), as the second half shows.
    m_box->setEnabled(false);
    press(500, 300);
    run(2);
    release(500, 300);
    EXPECT_THAT(takeEvents(), ElementsAre(began, ended));
    m_box->setTouchEnabled(false);
    tap(500, 300);
    EXPECT_THAT(takeEvents(), ElementsAre());
}

TEST_F(ItemBoxWithTextTest, APressEndsWhenTheBoxLeavesTheStage) {
    press(500, 300);
    // The fixture's reference keeps the box alive while it has no parent. Leaving the scene must
    // also drop the pending long press: back on stage, two more seconds bring no event, and the
    // release in between is not reported either.
    m_box->removeFromParent(false);
    release(500, 300);
    m_scene->addChild(m_box);
    run(2);
    EXPECT_THAT(takeEvents(), ElementsAre(began));
}

TEST_F(ItemBoxWithTextTest, ItsOwnerMayFreeItWhenItIsTapped) {
    // The callback acts on whatever event comes first, which for a tap is touchBegan. With the
    // fixture's reference dropped below, the scene is the last owner, so the box is destroyed
    // inside its own callback and the remainder of the tap must not touch it.
    m_box->m_touchCallback = [](ItemBoxWithText* box, Event) { box->removeFromParent(); };
    m_box = nullptr;
    tap(500, 300);
    EXPECT_TRUE(m_scene->getChildren().empty());
}

TEST_F(ItemBoxWithTextTest, CountsAreShownUnlessTheyAreOne) {
    for (const auto& [count, text] : std::vector<std::pair<int, const char*>>{{7, "7"}, {1, ""}, {0, ""}}) {
        m_box->setInnerNum(count);
        EXPECT_EQ(innerText(), text);
    }
    // A count below the total is written in red and one that reaches it in green. A total of -1
    // hides the label.
    m_box->setInnerNumWithTotal(3, 5);
    EXPECT_EQ(innerText(), "[fontColor=255#0#0]3[]/5");
    m_box->setInnerNumWithTotal(5, 5);
    EXPECT_EQ(innerText(), "[fontColor=59#255#30]5[]/5");
    m_box->setInnerNumWithTotal(5, -1);
    EXPECT_EQ(innerText(), "");
}

TEST_F(ItemBoxWithTextTest, SomeOfTheCountAreChosenAndTheMinusButtonTakesThemBack) {
    int changes = 0;
    m_box->m_splitChangedCallback = [&] { ++changes; };
    m_box->setInnerNum(5);
    // splitItemNum returns the change it really made, not the one asked for. With 3 of 5 chosen,
    // asking for 4 more gives 2; with 4 chosen, asking for -9 gives -4.
    EXPECT_EQ(m_box->splitItemNum(3), 3);
    EXPECT_EQ(innerText(), "3/5");
    EXPECT_EQ(m_box->splitItemNum(4), 2);
    // This point, 26 right of and above the middle, hits the minus button, which takes one back.
    // The change count of 1 shows that the two splits made by code before it did not call the
    // callback.
    tap(526, 326);
    EXPECT_EQ(innerText(), "4/5");
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(m_box->splitItemNum(-9), -4);
    // With nothing chosen the label returns to the plain count and the button hides.
    EXPECT_EQ(innerText(), "5");
    EXPECT_FALSE(isShown("redBtn"));
}

TEST_F(ItemBoxWithTextTest, RarityGivesTheColour) {
    // Levels rise in steps of 20: 59 / 20 + 1 gives 3 and 60 / 20 + 1 gives 4. 100 would give 6
    // but stays at 5, and 101 falls back to level 1.
    const std::map<int, int> levels{{0, 1},  {1, 1},  {19, 1},  {20, 2}, {59, 3},
                                    {60, 4}, {80, 5}, {100, 5}, {101, 1}};
    for (const auto& [rarity, level] : levels) {
        m_box->setColorLevelByRarity(rarity);
        EXPECT_EQ(m_box->getColorLevel(), level) << rarity;
        EXPECT_TRUE(shows(m_box->getFrame(), "UI/Common/UI_Frame" + std::to_string(level) + ".png"));
        EXPECT_TRUE(shows(m_box->getBg(), "UI/Common/Framebg" + std::to_string(level) + ".png"));
    }
    m_box->setColorLevelByRarity(50, ItemBoxFrameType::policy);
    EXPECT_TRUE(shows(m_box->getFrame(), "UI/Common/UI_FrameP3.png"));
}

TEST_F(ItemBoxWithTextTest, OnlyWhatIsRareEnoughShines) {
    CommonFormulaParam& parameters = ConfigDataManager::getInstance()->m_commonFormulaParam;
    // The first threshold holds for items in general, the second for equipment. Both are
    // exclusive: 60 does not shine, 61 does.
    parameters.addParamByKey("itemHighLightRarity_a", 60);
    parameters.addParamByKey("itemHighLightRarity_b", 30);
    // Looks for a visible Armature among the frame's children. The same box is used for each call,
    // so the check with 30 also proves that the shine left by 61 has gone.
    const auto shines = [&](int rarity, ItemType type) {
        m_box->setColorLevelByRarity(rarity, ItemBoxFrameType::item, true, type);
        const auto& parts = m_box->getFrame()->getChildren();
        return std::any_of(parts.begin(), parts.end(), [](const auto& part) {
            return dynamic_cast<Armature*>(part.get()) && part->isVisible();
        });
    };
    EXPECT_FALSE(shines(60, ItemType::All));
    EXPECT_TRUE(shines(61, ItemType::All));
    EXPECT_FALSE(shines(30, ItemType::Equip));
    EXPECT_TRUE(shines(31, ItemType::Equip));
}

TEST_F(ItemBoxWithTextTest, SpotsStandAroundTheMiddle) {
    m_box->setCharAdvanceLevSpotNum(5);
    // The second call must replace the five spots, not add to them. Three spots, 20 points apart
    // around 0, stand at -20, 0 and 20.
    m_box->setCharAdvanceLevSpotNum(3);
    std::vector<float> places;
    for (const auto& spot : m_box->getChildByName("spotNode")->getChildren())
        places.push_back(spot->getPositionX());
    EXPECT_THAT(places, ElementsAre(-20, 0, 20));
}

TEST_F(ItemBoxWithTextTest, TheArrowsMoveToTheChosenBox) {
    ItemBoxWithText* other = ItemBoxWithText::createForBagList();
    m_scene->addChild(other);
    // The counts are taken before anything is chosen, because the arrows are two extra children of
    // the chosen box. Choosing the other box has to take them off the first without a call to it.
    const std::size_t children = m_box->getChildrenCount(), others = other->getChildrenCount();
    m_box->setBagNodeIsChecked(true);
    EXPECT_EQ(m_box->getChildrenCount(), children + 2);
    other->setBagNodeIsChecked(true);
    EXPECT_EQ(m_box->getChildrenCount(), children);
    EXPECT_EQ(other->getChildrenCount(), others + 2);
    other->setBagNodeIsChecked(false);
    EXPECT_EQ(other->getChildrenCount(), others);
}

TEST_F(ItemBoxWithTextTest, EachWindowHasItsOwnChosenBoxInFullColour) {
    const auto arrowOf = [](ItemBoxWithText* box) { return box->getChild<Armature>("Here"); };
    const auto programOf = [&](ItemBoxWithText* box) {
        return dynamic_cast<Sprite*>(arrowOf(box)->getBones().front()->getDisplay(0))->getGLProgramState();
    };
    // One box sits in a window of its own, the other directly in the scene. Choosing in one place
    // must therefore leave the arrows in the other.
    ModuleUI* upper = ModuleUI::createDummy();
    ItemBoxWithText* other = ItemBoxWithText::createForBagList();
    upper->addChild(other);
    m_scene->addChild(upper);
    m_box->setBagNodeIsChecked(true);
    other->setBagNodeIsChecked(true);
    EXPECT_TRUE(arrowOf(m_box) && arrowOf(other));

    // The shader state of the first box's arrow serves as the measure of full colour, so it is
    // read before anything turns grey. Greying the other box must not reach this arrow, and
    // choosing the grey box again must give its arrow the same state.
    const GLProgramState* coloured = programOf(m_box);
    setNodeGray(other, true);
    EXPECT_EQ(programOf(m_box), coloured);
    other->setBagNodeIsChecked(true);
    EXPECT_EQ(programOf(other), coloured);
    other->setBagNodeIsChecked(false);
    EXPECT_TRUE(arrowOf(m_box) && !arrowOf(other));
}

TEST_F(ItemBoxWithTextTest, EquipmentShowsItsWearerLevelAndSet) {
    addItem("sword", ItemType::Equip, 30);
    ConfigDataManager& tables = *ConfigDataManager::getInstance();
    EquipBaseDataInfo info;
    info.id = "sword";
    // The base data points to the item entry, so the sword has to be in the item table already.
    info.itemData = tables.getItemDataByName("sword");
    info.equipSetId = "heroes";
    tables.addEquipInfo("sword", info);

    EquipData equip;
    equip.m_infoId = "sword";
    equip.m_saveInstanceId = 4;
    equip.m_rarity = 90;
    equip.m_level = 2;
    equip.m_titleA = "Old";
    equip.m_strengtheningLv = 12;
    // The key has to equal the equipInstanceId of the cell below, which is how the box finds this
    // particular sword.
    GameRecord::getInstance()->m_equipDataMap[4] = equip;

    CellItemDataInfo cell;
    cell.count = 1;
    cell.equipInstanceId = 4;
    cell.kindData = tables.getEquipDataInfoById("sword");
    m_box->setData(cell);
    // The instance's rarity of 90 gives level 5. The item's own 30 would have given 2, so the
    // instance takes precedence.
    EXPECT_EQ(m_box->getColorLevel(), 5);
    EXPECT_EQ(m_box->getNameLabel()->getString(), "Old Name\nof sword+2");
    EXPECT_EQ(m_box->getChild<OrvantaRichLabel>("lv-label")->getString(), "LV12");
    EXPECT_TRUE(isShown("tzIcon"));
    EXPECT_FALSE(isShown("equipedEffect"));

    // Refilling the same box with a material must hide the parts that belonged to the equipment.
    addItem("tea", ItemType::Material, 10);
    m_box->setData(cellOf("tea", 3));
    EXPECT_EQ(m_box->getNameLabel()->getString(), "Name of tea");
    EXPECT_EQ(innerText(), "3");
    EXPECT_FALSE(isShown("tzIcon"));
    EXPECT_FALSE(isShown("lv-label"));
}

TEST_F(ItemBoxWithTextTest, ARefilledBoxHasOneBadgeAtMost) {
    addItem("hero", ItemType::PlayRole, 10);
    addItem("aid", ItemType::AidRole, 10);
    addItem("tea", ItemType::Material, 10);
    // Counts visible sprites directly under the box that show the given picture, so a stale badge
    // and a doubled one are both noticed.
    const auto countBadges = [this](const std::string& kind) {
        const auto& marks = m_box->getChildren();
        return std::count_if(marks.begin(), marks.end(), [&](const auto& mark) {
            const auto* badge = dynamic_cast<Sprite*>(mark.get());
            return badge && badge->isVisible() && shows(badge, "UI/Common/" + kind + ".png");
        });
    };
    m_box->setData(cellOf("hero", 1));
    EXPECT_EQ(countBadges("zhan"), 1);
    m_box->setData(cellOf("aid", 1));
    EXPECT_EQ(countBadges("zhan"), 0);
    EXPECT_EQ(countBadges("yuan"), 1);
    m_box->setData(cellOf("tea", 1));
    EXPECT_EQ(countBadges("yuan"), 0);
}

TEST_F(ItemBoxWithTextTest, ShowsWhatThePlayerHasNow) {
    addItem("tea", ItemType::Material, 10);
    GameRecord::getInstance()->firstAttr_ownMaterialMap["tea"] = 6;
    m_box->refreshById("tea");
    EXPECT_EQ(innerText(), "6");
    EXPECT_EQ(m_box->getNameLabel()->getString(), "Name of tea");
    GameRecord::getInstance()->firstAttr_ownMaterialMap.clear();
    m_box->refreshById("tea");
    // The second refresh finds no entry in the emptied record and shows 0, while m_cellData keeps
    // the 6 from the first. The current amount is to be read with getNum.
    EXPECT_EQ(m_box->getNum(), 0);
    EXPECT_EQ(m_box->m_cellData.count, 6);
}

TEST_F(ItemBoxWithTextTest, WindowsMayUseABoxWhoseLayoutLacksItsParts) {
    // The layout consists of the bare root node. The calls below use the background, icon and
    // labels at once, so the box has to supply what its layout lacks; a null part would crash
    // here.
    FileUtils::instance().writeFile("bare.csb",
                                    R"(<layout><node class="ItemBoxWithText" name="bare"/></layout>)");
    ItemBoxWithText* box = ItemBoxWithText::createFromCSB("bare.csb");
    ASSERT_TRUE(box);
    m_scene->addChild(box);
    box->getBg()->setVisible(false);
    box->getIcon()->setLocalZOrder(100);
    box->setInnerNum(3);
    box->setItemName("Herb");
    EXPECT_EQ(box->getNameLabel()->getString(), "Herb");
}

TEST_F(ItemBoxWithTextTest, BoxesBuiltByCodeHaveWhatTheirListsNeed) {
    // Each row holds a box, whether it has a name label, and the named children it must own.
    const std::vector<std::tuple<ItemBoxWithText*, bool, std::vector<std::string>>> boxes{
        {ItemBoxWithText::createForPrefight(true), false, {"perLabel", "TextIn", "x2Icon", "spotNode"}},
        {ItemBoxWithText::createForBagList(), false, {"TextIn", "equipedEffect", "tzIcon", "redBtn"}},
        {ItemBoxWithText::createForMissionList(), true, {}},
        {ItemBoxWithText::createForSignInList(), true, {"TextIn", "getEffect"}},
    };
    for (const auto& [box, hasName, children] : boxes) {
        EXPECT_EQ(box->getNameLabel() != nullptr, hasName);
        EXPECT_TRUE(box->getIcon() && box->getFrame() && box->getStarNode());
        EXPECT_EQ(box->getContentSize(), Size(108, 108));
        for (const std::string& child : children) EXPECT_TRUE(box->getChildByName(child)) << child;
    }
    // An image that cannot be loaded yields no box at all, so callers have to check the result for
    // null.
    EXPECT_EQ(ItemBoxWithText::createWithFiles("missing.png", "UI/Common/Framebg1.png", 1), nullptr);
}

}  // namespace
}  // namespace Orvanta
