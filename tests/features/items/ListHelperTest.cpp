/*
 * Checks the filler that builds list cells bit by bit and the manager that drives it. A test adds
 * fillers, advances the manager by hand and compares m_built, the log that the callbacks write.
 * The manager is a singleton that holds a reference to a filler until it has ended, so it is
 * deleted after each test.
 */
#include "core/lists/ListHelperManager.h"
#include "core/lists/ListHelperT.h"
#include "support/EngineTest.h"

namespace Orvanta {
namespace {

using Filler = ListHelperT<std::vector<int>>;

class ListHelperTest : public EngineTest {
protected:
    void TearDown() override {
        ListHelperManager::deleteInstance();
        EngineTest::TearDown();
    }

    Filler* fill(std::vector<int>& data, Filler::CompareFunc compare = nullptr) {
        Filler* filler = Filler::create(
            &data,
            [this](int element, int position) {
                m_built.emplace_back(position, element);
                return Node::create();
            },
            nullptr, std::move(compare));
        m_manager.addHelper(filler);
        return filler;
    }

    void pass(int frames, float dt = kFrame) {
        for (int i = 0; i < frames; ++i) m_manager.update(dt);
    }

    ListHelperManager& m_manager = *ListHelperManager::getInstance();
    std::vector<std::pair<int, int>> m_built;
};

TEST_F(ListHelperTest, OneCellAFrameInTheOrderOfTheOwner) {
    std::vector<int> data{3, 1, 2};
    const RefPtr<Filler> filler = fill(data, std::greater<>());
    step();
    pass(2);
    EXPECT_EQ(m_built, (std::vector<std::pair<int, int>>{{0, 3}, {1, 2}}));
    EXPECT_FALSE(filler->isEnd());
    pass(1);
    EXPECT_TRUE(filler->isEnd());
    // One reference is the test's and one the manager's, which lets go in the update after the
    // end.
    EXPECT_EQ(filler->getReferenceCount(), 2);
    pass(1);
    EXPECT_EQ(filler->getReferenceCount(), 1);
}

TEST_F(ListHelperTest, ASlowerPaceWaitsForEachCell) {
    std::vector<int> data(5);
    Filler* filler = fill(data);
    filler->setDelay(0.5f);
    filler->setInterval(0.25f);
    // Each frame is 0.125 seconds. The first cell comes after delay plus interval, 0.75 seconds or
    // six frames, and the next after another 0.25.
    for (auto [frames, built] :
         std::vector<std::pair<int, std::size_t>>{{4, 0}, {1, 0}, {1, 1}, {1, 1}, {1, 2}}) {
        pass(frames, 0.125f);
        EXPECT_EQ(m_built.size(), built);
    }
    filler->pause();
    pass(9);
    EXPECT_EQ(m_built.size(), 2u);
    filler->resume();
    // Three frames make 0.3 and pass the interval of 0.25; the two left are too few for another
    // cell.
    pass(5, 0);  // counts as a tenth of a second each
    EXPECT_EQ(m_built.size(), 3u);
}

TEST_F(ListHelperTest, OneEndedFillerLeavesInAFrame) {
    std::vector<int> none, one{1};
    fill(none);
    fill(none);
    fill(one);
    // Each empty filler takes up a frame to leave, so the third has not had its turn.
    pass(2);
    EXPECT_TRUE(m_built.empty());
    pass(1);
    EXPECT_EQ(m_built.size(), 1u);
}

TEST_F(ListHelperTest, AnEndedFillerNoLongerNeedsItsOwnersData) {
    auto data = std::make_unique<std::vector<int>>(1);
    const RefPtr<Filler> filler = fill(*data);
    pass(1);
    data.reset();
    pass(1);
    EXPECT_TRUE(filler->isEnd());
    EXPECT_EQ(m_built.size(), 1u);
}

TEST_F(ListHelperTest, AClearedFillerForgetsItsOwnersData) {
    auto data = std::make_unique<std::vector<int>>(5);
    RefPtr<Filler> filler = Filler::create(
        data.get(),
        [&](int, int) {
            // Clearing happens inside the build of the first cell; that cell is still handed to
            // the callback below, and the other four are dropped.
            filler->clear();
            return Node::create();
        },
        [this](Node*, int position) { m_built.emplace_back(position, 0); });
    m_manager.addHelper(filler);
    step();
    pass(1);
    data.reset();
    pass(2);
    EXPECT_EQ(m_built.size(), 1u);
    EXPECT_EQ(filler->getReferenceCount(), 1);
}

}  // namespace
}  // namespace Orvanta
