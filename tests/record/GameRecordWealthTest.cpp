#include "features/items/ExtraItemMgr.h"
#include "player/rules/AppointConfigId.h"
#include "record/EnergyClock.h"
#include "record/RecordTest.h"
#include "server/NetWorkTime.h"

namespace Orvanta {
namespace {

class GameRecordWealthTest : public RecordTest {};

TEST_F(GameRecordWealthTest, moneyStopsAtTheLargestNumber) {
    record().setGoldCoin(100);
    record().addGoldCoin(-30);
    EXPECT_EQ(record().m_saveGold, 70);
    record().addGoldCoin(std::numeric_limits<int>::max());
    EXPECT_EQ(record().m_saveGold, std::numeric_limits<int>::max());
    record().setCopperCoin(std::numeric_limits<int>::max());
    record().setCopperCoin(std::numeric_limits<int>::min());
    record().addDuelCoin(5);
    EXPECT_EQ(record().getPveDuelCoin(), 5);
}

TEST_F(GameRecordWealthTest, energyComesBackAlsoFromTheLeastNumber) {
    constexpr int kLeast = std::numeric_limits<int>::min();
    record().setEnergyNum(kLeast);
    EnergyClock::getInstance()->setSecondsToNext(1);
    clock_control::advance(1);
    EnergyClock::getInstance()->restore();
    EXPECT_EQ(record().getEnergyNum(), kLeast + 1);
}

TEST_F(GameRecordWealthTest, whatIsUsedUpIsNotKept) {
    const auto add = {&GameRecord::addItems, &GameRecord::addMaterials, &GameRecord::addFragments,
                      &GameRecord::addTreasureBoxs, &GameRecord::addPetGems};
    for (const auto addCount : add) {
        (record().*addCount)("x", 3);
        EXPECT_EQ(record().getItemInfoItemCount("x"), 3);
        (record().*addCount)("x", -5);
        EXPECT_EQ(record().getItemInfoItemCount("x"), 0);
    }
    EXPECT_TRUE(record().firstAttr_ownItemMap.empty());
    EXPECT_TRUE(record().m_petGemMap.empty());

    record().setMaterialCount("x", 4);
    record().setTreasureBoxCount("x", 9);
    EXPECT_EQ(record().getItemInfoItemCount("x"), 4);
    record().setMaterialCount("x", 0);
    EXPECT_EQ(record().getItemInfoItemCount("x"), 9);

    record().addSweep(2);
    record().addExpScroll(6);
    EXPECT_EQ(record().getSweepCount(), 2);
    EXPECT_EQ(record().getItemInfoItemCount(AppointConfigId::getExpScrollItemId()), 6);
}

TEST_F(GameRecordWealthTest, kindsOfFragmentsThatSufficeAreCounted) {
    FragmentDataInfo half;
    half.requiredCount = 10;
    config().addFragmentInfo("Fragment_half", half);
    for (const auto& [change, joinable] :
         std::vector<std::pair<int, int>>{{9, 0}, {1, 1}, {5, 1}, {-5, 1}, {-1, 0}, {-9, 0}}) {
        record().addFragments("Fragment_half", change);
        record().addFragments("unknown", change);
        EXPECT_EQ(record().getFragmentSynthesizableCount(), joinable) << change;
    }
}

TEST_F(GameRecordWealthTest, fragmentsThatCameWithTheLoginCountToo) {
    FragmentDataInfo half;
    half.requiredCount = 10;
    for (const char* id : {"Fragment_a", "Fragment_b"}) {
        config().addFragmentInfo(id, half);
        record().firstAttr_ownFragmentMap[id] = 10;
    }
    for (const auto& [change, joinable] : {std::pair{-10, 1}, {10, 2}}) {
        record().addFragments("Fragment_a", change);
        EXPECT_EQ(record().getFragmentSynthesizableCount(), joinable) << change;
    }
}

TEST_F(GameRecordWealthTest, energyComesBackFromTheMomentItIsMissing) {
    const long now = NetWorkTime::getTime();
    EXPECT_EQ(record().m_lastUpdateEnergyTime, now) << "a new player's";
    struct Case {
        int before, after;
        bool startsNow;
    };
    for (const Case& c : {Case{120, 119, true}, Case{150, 119, true}, Case{100, 99, false},
                          Case{120, 150, false}, Case{150, 120, false}}) {
        record().m_saveEnergy = c.before;
        record().m_lastUpdateEnergyTime = 5;
        record().setEnergyNum(c.after);
        EXPECT_EQ(record().getEnergyNum(), c.after);
        EXPECT_EQ(record().m_lastUpdateEnergyTime, c.startsNow ? now : 5) << c.before << " " << c.after;
    }
    config().m_commonFormulaParam.addParamByKey("EnergyMaxEnergy", 60.9f);
    EXPECT_EQ(GameRecord::getMaxEnergyNum(), 60);
    EXPECT_EQ(GameRecord::getEnergyTimePerOneEnergy(), 360);
    record().setEnergyLeftTime(40);
    EXPECT_EQ(record().m_lastUpdateEnergyTime, now - 40);
}

struct Listener : IGlobalObserver {
    void OBS_RecordMoneyChanged() override { heard += "money "; }
    void OBS_energyChanged() override { heard += "energy "; }
    void OBS_sweepChanged() override { heard += "sweep "; }
    void OBS_materialChanged(const std::string& id) override { heard += id + " "; }
    void OBS_fragmentChanged(const std::string& id) override { heard += id + " "; }
    void OBS_equipCreated(const EquipData* equip) override { heard += equip->m_infoId + " "; }

    std::string heard;
};

TEST_F(GameRecordWealthTest, screensHearOfChanges) {
    GlobalObservableCenter& center = *GlobalObservableCenter::getInstance();
    center.resetLoginState();
    center.notifyGameInited();
    Listener listener;
    center.AddObserver(&listener);
    record().addGoldCoin(1);
    record().addEnergy(1);
    record().addSweep(1);
    record().addItems("potion", 1);
    record().addMaterials("ore", 1);
    record().addFragments("half", 1);
    EquipData axe;
    axe.m_infoId = "axe";
    record().addEquipDataToMap(axe);
    center.RemoveObserver(&listener);
    center.resetLoginState();
    EXPECT_EQ(listener.heard, "money energy sweep ore half axe ");
}

}  // namespace
}  // namespace Orvanta
