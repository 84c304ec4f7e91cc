#include "core/lists/FastListview.h"

#include "engine/scene/Scene.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

// A list of 300 x 300 in the lower left corner with rows of 100.
class FastListviewTest : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        Scene* scene = runScene();
        ListView* layoutList = ListView::create();
        layoutList->setContentSize(Size(300, 300));
        layoutList->setItemsMargin(5);
        layoutList->setBounceEnabled(true);
        scene->addChild(layoutList);
        m_list = FastListview::create(layoutList);
        m_list->setRefreshNextPageCallback([this](FastListview* list, int items, int page) {
            m_requests.emplace_back(items, page);
            for (int i = 0; i < page && items + i < m_total; ++i) {
                Widget* row = Widget::create();
                row->setContentSize(Size(300, 100));
                list->pushBackCustomItem(row);
            }
        });
    }

    // The finger rests before it is lifted, so that the list doesn't glide.
    void drag(float from, float to) {
        press(150, from);
        for (int i = 1; i <= 10; ++i) move(150, from + (to - from) * static_cast<float>(i) / 10);
        run(0.5f);
        release(150, to);
        run(2);
    }

    using Requests = std::vector<std::pair<int, int>>;

    FastListview* m_list = nullptr;
    Requests m_requests;
    int m_total = 10;
};

TEST_F(FastListviewTest, ItTakesThePlaceOfTheLayoutsList) {
    EXPECT_EQ(m_list->getParent()->getChildrenCount(), 1u);
    EXPECT_EQ(m_list->getContentSize(), Size(300, 300));
    EXPECT_EQ(m_list->getItemsMargin(), 5);
    EXPECT_TRUE(m_list->isBounceEnabled());
    EXPECT_FALSE(FastListview::create(nullptr));
}

TEST_F(FastListviewTest, EachPullAtItsEndBringsAPage) {
    m_list->refreshNextPage();
    m_list->scrollToBottomEvent();  // nobody has touched it
    EXPECT_EQ(m_requests, (Requests{{0, 4}}));
    drag(50, 100);
    EXPECT_EQ(m_requests.size(), 1u);
    drag(50, 190);
    EXPECT_EQ(m_requests, (Requests{{0, 4}, {4, 4}}));
    EXPECT_EQ(m_list->getItemCount(), 8);
    m_list->setPageItemNum(9);
    m_list->jumpToBottom();
    drag(50, 150);
    EXPECT_EQ(m_requests.back(), std::make_pair(8, 9));
    EXPECT_EQ(m_list->getItemCount(), 10);
}

}  // namespace
}  // namespace Orvanta
