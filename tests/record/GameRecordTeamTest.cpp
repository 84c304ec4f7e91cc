#include "record/RecordTest.h"
#include "record/storage/OnlineLocalStorage.h"

namespace Orvanta {
namespace {

constexpr StageType kMain = StageType::Normal;
constexpr StageType kArena = StageType::Arena;

class GameRecordTeamTest : public RecordTest {
protected:
    using Lineup = std::vector<int>;

    static CharacterData& addCharacter(int instanceId, int power = 0) {
        CharacterData& character = record().m_characterDataMap[instanceId];
        character.m_saveInstanceId = instanceId;
        character.m_power = power;
        return character;
    }
};

TEST_F(GameRecordTeamTest, aCharacterMovesWithinItsLineup) {
    struct Case {
        Lineup before;
        int character, slot;
        Lineup after;
    };
    for (const Case& c : std::vector<Case>{
             {{5, -1, 9}, 9, 0, {9, -1, 5}},
             {{5, -1, 9}, 7, -1, {5, 7, 9}},
             {{5, -1, 9}, 9, -1, {5, -1, 9}},
             {{5, 6, 9}, 7, -1, {7, 6, 9}},
             {{5, -1, 9}, -1, 2, {5, -1, -1}},
             {{5, -1, 9}, 7, 3, {5, -1, 9}},
             // As the server sends it.
             {{5}, 7, 2, {5, -1, 7}},
         }) {
        record().m_curRoleIdMap[kMain] = c.before;
        record().setCurRoleId(c.character, kMain, c.slot);
        EXPECT_EQ(record().m_curRoleIdMap[kMain], c.after) << c.character << " into " << c.slot;
    }
    record().setCurRoleId(4, kArena, -1);
    EXPECT_EQ(record().m_curRoleIdMap[kArena], (Lineup{4, -1, -1}));
}

TEST_F(GameRecordTeamTest, theMainTeamStandsInForOthers) {
    addCharacter(1);
    addCharacter(8);
    struct Case {
        std::optional<Lineup> main, arena;
        int slot;
        int id;
        // Of the record; -1 for none.
        int character;
    };
    for (const Case& c : std::vector<Case>{
             {{}, {}, 0, -1, 1},
             {Lineup{-1, -1, -1}, {}, 0, 8, -1},
             {Lineup{-1, -1, 8}, {}, 0, 8, 8},
             {Lineup{-1, -1, 8}, {}, 1, -1, -1},
             {Lineup{1, -1, 8}, {}, 5, 8, 1},
             {Lineup{1, -1, 8}, Lineup{-1, -1, -1}, 0, -1, 8},
             {{}, Lineup{-1, 8, -1}, 0, 8, 8},
             {{}, Lineup{-1}, 0, -1, 8},
             {{}, Lineup{}, 0, -1, 1},
             {{}, Lineup{8, 1}, 2, 1, 1},
         }) {
        record().m_curRoleIdMap.clear();
        if (c.main) record().m_curRoleIdMap[kMain] = *c.main;
        if (c.arena) record().m_curRoleIdMap[kArena] = *c.arena;
        EXPECT_EQ(record().getCurRoleId(kArena, c.slot), c.id) << &c;
        const CharacterData* character = record().getCurRoleData(kArena, c.slot);
        EXPECT_EQ(character ? character->m_saveInstanceId : -1, c.character);
    }
    EXPECT_EQ(record().getCurRoleDataIdx(&record().m_characterDataMap[1], kArena), 1);
    EXPECT_EQ(record().getCurRoleDataIdx(&record().m_characterDataMap[1], kMain), -1);
    EXPECT_EQ(record().getCurRoleDataIdx(nullptr, kArena), -1);
}

TEST_F(GameRecordTeamTest, anAidStandsInOneSlot) {
    struct Case {
        int aid, slot;
        std::array<int, 3> after;
    };
    for (const Case& c :
         {Case{6, 0, {6, -1, 4}}, Case{8, -1, {4, 8, 6}}, Case{-1, 2, {4, -1, -1}}, Case{8, 3, {4, -1, 6}}}) {
        record().m_curAidId = {4, -1, 6};
        record().setCurAidId(c.aid, c.slot);
        EXPECT_EQ(record().m_curAidId, c.after) << c.aid << " into " << c.slot;
    }
    EXPECT_EQ(OnlineLocalStorage::getInstance()->GetInt("cur_aid_id", 0), -1);

    record().m_aidEntDataMap[6].m_infoId = "archer";
    record().changeCurChooseAidRole("archer");
    EXPECT_EQ(record().m_curAidId, (std::array{6, -1, 4}));
    EXPECT_EQ(record().getCurAidId(2), 4);
    EXPECT_EQ(record().getCurAidId(3), -1);
    EXPECT_EQ(record().getChooseAidCount(), 2);
    EXPECT_EQ(record().getChooseAidIndex(4), 2);
    EXPECT_TRUE(record().unequipAidByInstanceId(6));
    EXPECT_FALSE(record().unequipAidByInstanceId(6));
    EXPECT_EQ(record().getCurAidId(-1), 4);
}

TEST_F(GameRecordTeamTest, anAidMakesPlaceForItsCharacter) {
    record().m_aidEntDataMap[4].m_saveRelatedInstanceId = 12;
    record().m_aidEntDataMap[6].m_saveRelatedInstanceId = 13;
    record().m_curAidId = {4, -1, -1};
    record().m_displacedAidId = {-1, -1, 6};
    EXPECT_TRUE(record().unequipAidByRelatedId(12));
    EXPECT_EQ(record().m_curAidId, (std::array{-1, -1, 6}));
    EXPECT_EQ(record().m_displacedAidId, (std::array{4, -1, -1}));
    EXPECT_TRUE(record().unequipAidByRelatedId(13));
    EXPECT_EQ(record().m_curAidId, (std::array{4, -1, -1}));
    EXPECT_TRUE(record().unequipAidByRelatedId(14));
    EXPECT_FALSE(record().unequipAidByRelatedId(14));
    EXPECT_EQ(record().m_curAidId, (std::array{4, -1, 6}));
}

TEST_F(GameRecordTeamTest, anAidLooksLikeItsCharacter) {
    AidEntInfo aid;
    aid.visual.HeadIcon = "aid.png";
    config().addAidEntInfo("archer", aid);
    CharacterEntInfo hero;
    hero.visual.HeadIcon = "hero.png";
    config().addCharacterEntInfo("Hero", hero);
    addCharacter(2).m_infoId = "Hero";
    record().m_aidEntDataMap[4].m_infoId = "archer";
    EXPECT_EQ(record().getAidHeadIconByAidIdx(4), "aid.png");
    record().m_aidEntDataMap[4].m_saveRelatedInstanceId = 2;
    EXPECT_EQ(record().getAidHeadIconByAidIdx(4), "hero.png");
    record().m_aidEntDataMap[4].m_saveRelatedInstanceId = 3;
    EXPECT_EQ(record().getAidHeadIconByAidIdx(4), "");
    EXPECT_EQ(record().getAidHeadIconByAidIdx(5), "");
}

TEST_F(GameRecordTeamTest, theFormationsCentreKeepsItsEntity) {
    record().m_policyEntDataMap[7].m_saveRelatedInstanceId = 2;
    record().m_policyEntDataMap[9].m_saveRelatedInstanceId = 2;
    record().setTmpCurPolicyCenterRoleId(2);
    record().setTmpCurPolicyCenterRoleId(3);
    EXPECT_EQ(record().getTmpCurPolicyCenterPolicyRoleId(), 7);
    EXPECT_EQ(record().getTmpCurPolicyCenterRoleId(), 3);
}

TEST_F(GameRecordTeamTest, itsStrengthIsThatOfItsRealCharacters) {
    addCharacter(1, 5000).m_infoId = CharacterData::kPlaceholderId;
    addCharacter(2, 300);
    addCharacter(3, 40);
    addCharacter(4, 7);
    record().m_curRoleIdMap[kMain] = {1, 2, 3};
    EXPECT_EQ(record().getVisualBattlePoint(false), 340);
    EXPECT_EQ(record().statistics_maxCharPower, 0);
    record().getVisualBattlePoint(true);
    EXPECT_EQ(record().statistics_maxCharPower, 340);
    record().m_characterDataMap[2].m_power = std::numeric_limits<int>::max();
    EXPECT_EQ(record().getVisualBattlePoint(false), std::numeric_limits<int>::max());
}

}  // namespace
}  // namespace Orvanta
