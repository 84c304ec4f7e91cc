#include "journeys/modes/HubJourney.h"

namespace Orvanta {

namespace {

// The modes whose battles can be paused. The tower's own journeys have its ways back.
class WaysBack : public HubJourney {
protected:
    // Gives one battle up and loses the next; both lead to the tab with this layout.
    void giveUpAndLose(const std::string& tab, const std::string& layout,
                       const std::function<void()>& start) {
        enterStrong();
        openHub(tab);
        start();
        waitForTheStart();
        tap("PauseBtn");
        look("pause");
        tap("exitBtn");
        waitForHub();
        ASSERT_TRUE(isShown(layout));

        start();
        waitForTheStart();
        loseAndLeave();
        waitForHub();
        ASSERT_TRUE(isShown(layout));
        expectAgreementWithServer();
    }

    void startTrial(const std::string& place) {
        skipTime(70);
        MainTownScene::showSpRaidUI();
        tapInWorld(place + "Door");
        tap("SpRaidPrefightLayer/fightBtn");
    }
};

TEST_F(WaysBack, FromADuel) {
    giveUpAndLose(PVE_LUNJIAN_TAB, "pveDuelMainSceneV3", [this] {
        tap(beside(textWith("second blow"), "selBtn"));
        tap("enterBtn");
    });
}

TEST_F(WaysBack, FromAWantedMission) {
    giveUpAndLose(PVE_XUANSHANG_TAG, "wantedMainLayerV3", [this] { tap(beside("Greymane", "enterBtn")); });
}

TEST_F(WaysBack, FromAStory) {
    giveUpAndLose(PVE_LIEZHUAN_TAB, "RoleHistorySceneV3", [this] {
        tap(beside("The roofs", "infoBtn"));
        tap("fightBtn");
    });
}

TEST_F(WaysBack, FromTheTrialOfExperience) {
    giveUpAndLose(PVE_LILIAN_TAG, "ShiLianLayerV3", [this] { startTrial("exp1"); });
}

TEST_F(WaysBack, FromTheTrialOfCopper) {
    giveUpAndLose(PVE_LILIAN_TAG, "ShiLianLayerV3", [this] { startTrial("coin1"); });
}

}  // namespace

}  // namespace Orvanta
