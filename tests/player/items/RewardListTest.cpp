/*
 * Fills a horizontal list from a string of id:count pairs and checks its entries, its width and
 * whether it scrolls. The fixture keeps one list that has no parent and enters a single item, tea,
 * in the config tables. Tests call fill on this list several times, so each call has to replace
 * the former rewards and work out the width anew.
 */
#include "player/items/RewardList.h"

#include "app/start/registReaders.h"
#include "config/ConfigDataManager.h"
#include "core/labels/OrvantaRichLabel.h"
#include "engine/ui/ListView.h"
#include "player/items/ItemBoxWithText.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

class RewardListTest : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        registReaders();
        ItemDataInfo tea;
        tea.ItemID = "tea";
        tea.ItemName = "Tea";
        tea.Rarity = 30;
        ConfigDataManager::getInstance()->addItemData("tea", tea);
        m_list->setDirection(ScrollView::Direction::horizontal);
        m_list->setContentSize({300, 100});
        m_list->setPosition(500, 300);
    }
    void TearDown() override {
        m_list = nullptr;
        EngineTest::TearDown();
        ConfigDataManager::deleteInstance();
    }

    void fill(const std::string& rewards, float maxWidth = 200) {
        generateCommonRewardListView(m_list, rewards, maxWidth, 0.5f, 16, false);
    }
    // Relies on the box being the first child of its list entry. The index must be that of an
    // existing entry.
    const ItemBoxWithText* box(int index) const {
        return dynamic_cast<ItemBoxWithText*>(m_list->getItem(index)->getChildren().at(0));
    }

    RefPtr<ListView> m_list = ListView::create();
};

TEST_F(RewardListTest, ShowsIconCountAndNameOfEach) {
    fill("tea:5,unknown:2");
    ASSERT_EQ(m_list->getItemCount(), 2);
    EXPECT_EQ(box(0)->getNum(), 5);
    // A rarity of 30 falls into the second step of 20. The unknown id keeps its place in the list
    // and shows an error text with the id as its name.
    EXPECT_EQ(box(0)->getColorLevel(), 2);
    EXPECT_EQ(box(0)->getNameLabel()->getString(), "Tea");
    EXPECT_EQ(box(1)->getNameLabel()->getString(), "ERROR_ITEM:\nunknown ");
}

// A box of 108 points takes 70 at half its size.
TEST_F(RewardListTest, IsAsWideAsItsRewardsAndScrollsBeyondTheLimit) {
    // Three rewards need 210 points, so the limit of 200 cuts the list and it scrolls; two need
    // 140 and fit. A trailing comma adds no entry.
    for (const auto& [rewards, width, scrolls] :
         std::vector<std::tuple<const char*, float, bool>>{{"tea:1,tea:2,tea:3", 200, true},
                                                           {"tea:1,tea:2", 140, false},
                                                           {"tea:1,", 70, false},
                                                           {"", 0, false}}) {
        fill(rewards);
        EXPECT_EQ(m_list->getContentSize(), Size(width, 100)) << rewards;
        EXPECT_EQ(m_list->isTouchEnabled(), scrolls) << rewards;
        const Rect place = m_list->getBoundingBox();
        // The list keeps its middle at 500 whatever its width becomes.
        EXPECT_EQ((place.getMinX() + place.getMaxX()) / 2, 500) << rewards;
    }
}

TEST_F(RewardListTest, HasItsOwnWidthAsLimitHoweverFewWereShownBefore) {
    // A limit of 0 stands for the list's own width, 300. Five rewards need 350 and are cut to it.
    // The single reward shrinks the list to 70, so the last case passes only if the original width
    // is remembered and not read from the current size.
    constexpr float kOwn = 0;
    for (const auto& [rewards, width] : std::vector<std::pair<const char*, float>>{
             {"tea:1,tea:2,tea:3,tea:4,tea:5", 300}, {"tea:1", 70}, {"tea:1,tea:2,tea:3,tea:4,tea:5", 300}}) {
        fill(rewards, kOwn);
        EXPECT_EQ(m_list->getContentSize(), Size(width, 100)) << rewards;
        EXPECT_EQ(m_list->isTouchEnabled(), width == 300);
    }
}

}  // namespace
}  // namespace Orvanta
