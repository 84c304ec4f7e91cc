/*
 * Checks which events the center passes on to its observers before, during and after the start of
 * the game. The center is a singleton that holds events back until notifyGameInited has run, and
 * resetLoginState closes it again for the next login. The fixture therefore resets it before and
 * after each test. The listener writes each call into one list, so the tests can check the order
 * as well as the number of calls.
 */
#include "player/notices/GlobalObservableCenter.h"

#include "config/ConfigDataManager.h"
#include "features/activities/missions/MissionManager.h"
#include "record/GameRecord.h"
#include "support/EngineTest.h"

using namespace Orvanta;

namespace {

struct Listener : IGlobalObserver {
    void OBS_gameInited() override {
        calls.push_back("inited");
        // Sent from within the handler, this event is dropped, because the center opens after its
        // observers have been told. The expected lists below hold no energy entry for it.
        GlobalObservableCenter::getInstance()->notifyEnergyChanged();
    }
    void OBS_energyChanged() override { calls.push_back("energy"); }
    void OBS_materialChanged(const std::string& itemId) override { calls.push_back(itemId); }
    void OBS_resetTowerTimes() override { calls.push_back("tower"); }

    std::vector<std::string> calls;
};

}  // namespace

class GlobalObservableCenterTest : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        center().resetLoginState();
        center().AddObserver(&listener);
    }
    void TearDown() override {
        // The center holds a pointer to the listener, a member of this fixture, so it must be
        // removed before the fixture is destroyed.
        center().RemoveObserver(&listener);
        center().resetLoginState();
        GameRecord::clearAll();
        ConfigDataManager::deleteInstance();
        EngineTest::TearDown();
    }

    static GlobalObservableCenter& center() { return *GlobalObservableCenter::getInstance(); }

    Listener listener;
};

TEST_F(GlobalObservableCenterTest, DropsMostEventsBeforeTheFirstScene) {
    center().notifyEnergyChanged();
    center().notifyMaterialChanged("Iron");
    // The reset of the tower times gets through even while the center is closed.
    center().notifyResetTowerTimes();
    EXPECT_EQ(listener.calls, (std::vector<std::string>{"tower"}));
}

TEST_F(GlobalObservableCenterTest, OpensOncePerLogin) {
    center().notifyGameInited();
    // The second call does nothing until the next reset, so the list has a single inited. The one
    // energy entry comes from the call after it.
    center().notifyGameInited();
    center().notifyEnergyChanged();
    center().notifyMaterialChanged("Iron");
    EXPECT_EQ(listener.calls, (std::vector<std::string>{"inited", "energy", "Iron"}));

    center().resetLoginState();
    center().notifyEnergyChanged();
    center().notifyGameInited();
    // Just one entry joins the three from before: the energy event came while the center was
    // closed again.
    EXPECT_EQ(listener.calls.size(), 4u);
    EXPECT_EQ(listener.calls.back(), "inited");
}

TEST_F(GlobalObservableCenterTest, FormationChartsKnowTheMissionThatGrantsThem) {
    ConfigDataManager& config = *ConfigDataManager::getInstance();
    // Policy7 has an entry and Policy8 has none, so the search must pass over a reward that names
    // an unknown policy.
    config.addPolicyInfo("Policy7", {});
    const auto addReward = [&](const char* id, const char* itemId, ItemType type) {
        RewardDataInfo reward;
        reward.ItemId = itemId;
        reward.Type = type;
        config.addRewardInfo(id, reward);
    };
    addReward("gold", "Gold_Coin", ItemType::Currency);
    addReward("lost", "Policy8", ItemType::Policy);
    addReward("chart", "Policy7", ItemType::Policy);
    auto& missions = MissionManager::getInstance()->m_allAchievementMap;
    missions[2300].rewards = {"gold"};
    // The chart comes last, behind a currency and the unknown policy, so the search has to go
    // through the whole list. The mission's key, 2301, is what the policy receives.
    missions[2301].rewards = {"gold", "lost", "chart"};

    center().notifyGameInited();
    EXPECT_EQ(config.getPolicyInfoByName("Policy7")->unlockMissionType, 2301);
}
