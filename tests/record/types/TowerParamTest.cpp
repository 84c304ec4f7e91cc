#include "record/types/TowerParam.h"

#include <limits>

namespace Orvanta {
namespace {

TEST(TowerParamTest, rolesFightOneAfterAnother) {
    TowerParam run;
    run.setRoleIdx(0, 4);
    run.setRoleIdx(2, 6);
    run.enterTianti();
    run.setRoleIdx(0, 9);
    run.setRoleIdx(1, 5);
    EXPECT_EQ(run.getCurRole(), 4);
    run.setCurRoleHp(0.5f);
    EXPECT_EQ(run.goToNextRole(), 5);
    EXPECT_EQ(run.goToNextRole(), 6);
    EXPECT_EQ(run.goToNextRole(), -1);
    EXPECT_EQ(run.getCurRole(), 6);

    run.reset();
    EXPECT_EQ(run.getCurRole(), 4);
    EXPECT_EQ(run.getCurRoleHp(), 1);
    EXPECT_TRUE(run.isCanChooseRole(0));
}

TEST(TowerParamTest, positionsOutsideTheListAreNoOne) {
    for (const int position : {-1, 3, std::numeric_limits<int>::max(), std::numeric_limits<int>::min()}) {
        TowerParam run;
        run.curRoleIdx = position;
        run.setRoleIdx(position, 4);
        run.setCurRoleHp(0.5f);
        EXPECT_EQ(run.getRoleIdx(position), -1);
        EXPECT_EQ(run.getCurRole(), -1);
        EXPECT_EQ(run.getCurRoleHp(), 0);
        EXPECT_EQ(run.goToNextRole(), -1);
        EXPECT_EQ(run.curRoleIdx, 2);
    }
}

}  // namespace
}  // namespace Orvanta
