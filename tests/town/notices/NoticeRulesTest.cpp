#include "config/ConfigDataManager.h"
#include "config/SkillInfoReader.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/activities/missions/DayMissionManager.h"
#include "features/activities/missions/MissionManager.h"
#include "features/guild/GuildMgr.h"
#include "features/social/friends/FriendMgr.h"
#include "record/FreeDraws.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "record/StringDefine.h"
#include "record/types/MailData.h"
#include "record/types/PetData.h"
#include "server/NetWorkTime.h"
#include "support/EngineTest.h"
#include "town/notices/NoticeKeys.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {
namespace {

class NoticeRulesTest : public EngineTest {
protected:
    void TearDown() override {
        GameRecord::clearAll();
        ConfigDataManager::deleteInstance();
        SkillInfoReader::deleteInstance();
        EngineTest::TearDown();
    }

    static GameRecord& record() { return *GameRecord::getInstance(); }
    static ConfigDataManager& config() { return *ConfigDataManager::getInstance(); }
    static NoticeManager& notices() { return *NoticeManager::getInstance(); }
    static bool isOn(const std::string& key) { return notices().isShowNotice(key); }
    static void setParameter(const std::string& name, float value) {
        config().m_commonFormulaParam.addParamByKey(name, value);
    }

    static CharacterData& addCharacter(int instanceId, const std::string& id) {
        config().m_characterEntInfoMap[id].Id = id;
        CharacterData& character = record().m_characterDataMap[instanceId];
        character.m_saveInstanceId = instanceId;
        character.m_infoId = id;
        return character;
    }

    static EquipData& addEquip(int instanceId, const char* part, int attack, JobType job = JobType::Sword) {
        EquipData& equip = record().m_equipDataMap[instanceId];
        equip.m_saveInstanceId = instanceId;
        equip.m_infoId = "equip" + std::to_string(instanceId);
        equip.m_atk = equip.m_baseAtk = attack;
        EquipBaseDataInfo& info = config().m_equipInfoMap[equip.m_infoId];
        info.ApartName = part;
        info.CharacterType = {static_cast<int>(job)};
        return equip;
    }

    // Its pieces are numbered from ten times its own number.
    static CharacterData& addDressedCharacter(int instanceId, int attack) {
        CharacterData& character = addCharacter(instanceId, "hero" + std::to_string(instanceId));
        int part = 0;
        for (const char* name : {"Hat", "Body", "Weapon", "Acc"}) {
            addEquip(instanceId * 10 + part, name, attack).m_equipCharInstanceId = instanceId;
            character.m_saveEquipInstanceIdMap[static_cast<CharacterEquipType>(part)] =
                instanceId * 10 + part;
            ++part;
        }
        return character;
    }
};

TEST_F(NoticeRulesTest, ASkillNeedsCopperLevelPointsAndMaterial) {
    addCharacter(1, "hero").m_saveSkillMap = {{"cut", 4}, {"unknown", 1}};
    config().setNwSkillAdvanceDataMap({{"cut", {{4, {"ore:2,herb:99"}}}}});
    struct Case {
        int copper, level, points, ore, unlockLevel;
        bool hasDot;
    };
    for (const Case& one : {Case{2001, 5, 1, 2, 5, true},
                            {2000, 5, 1, 2, 5, false},
                            {2001, 4, 1, 2, 1, false},
                            {2001, 5, 0, 2, 5, false},
                            {2001, 5, 1, 1, 5, false},
                            {2001, 5, 1, 2, 6, false}}) {
        record().m_saveCopper = one.copper;
        record().m_teamLevel = one.level;
        record().setSC_CurSkillPoint(one.points);
        record().firstAttr_ownMaterialMap["ore"] = one.ore;
        SkillInfoReader::getInstance()->m_skillCompositeInfoMap["cut"].unlockLevel = one.unlockLevel;
        notices().updateSkillNotice();
        for (const char* key : {"notice_char_p_1_skillcut", "notice_char_p_1_skill", "notice_char_p_1_s",
                                "cc_skill_tab:hero", "cc_head_node:hero", "notice_char", "notice_skill_ui"})
            EXPECT_EQ(isOn(key), one.hasDot) << key << " " << one.copper << " " << one.level;
        EXPECT_FALSE(isOn("notice_char_p_1_skillunknown"));
    }
}

TEST_F(NoticeRulesTest, TheTutorialOpensTheMainHerosFirstThreeSkills) {
    addCharacter(1, "ASSA_1").m_saveSkillMap = {{"a", 1}, {"b", 1}, {"c", 1}, {"d", 1}};
    record().m_saveCopper = 1000;
    record().m_teamLevel = 2;
    record().setSC_CurSkillPoint(1);
    record().setCurSkillUnlockIdx(1);
    notices().updateSkillNotice();
    for (auto [skill, hasDot] : {std::pair{"a", true}, {"b", true}, {"c", false}, {"d", true}})
        EXPECT_EQ(isOn(NoticeManager::getCharUICharSkillKey(1, skill)), hasDot) << skill;
}

TEST_F(NoticeRulesTest, ExperienceIsCutAfterEachKindOfItem) {
    addCharacter(1, "hero");
    record().m_teamLevel = 10;
    setParameter("Consumables_exp1", 1.5f);
    setParameter("Consumables_exp2", 1.5f);
    record().firstAttr_ownItemMap = {{"Consumables_exp1", 3}, {"Consumables_exp2", 1}};
    for (auto [needed, hasDot] : {std::pair{5, true}, {6, false}}) {
        config().setNwCharExpInfo(1, needed);
        config().setNwCharExpInfo(2, needed);
        notices().updateCharUpgradeNotice();
        EXPECT_EQ(isOn("notice_force_hint_char_level_up"), hasDot) << needed;
    }
}

TEST_F(NoticeRulesTest, NoScrollRaisesWhoStandsAtTheTeamsLevel) {
    addCharacter(1, "hero");
    config().setNwCharExpInfo(1, 1);
    record().firstAttr_ownItemMap = {{"Consumables_exp1", 3}};
    for (auto [teamLevel, hasDot] : {std::pair{2, true}, {1, false}}) {
        record().m_teamLevel = teamLevel;
        notices().updateCharUpgradeNotice();
        EXPECT_EQ(isOn("cc_lv_btn:hero"), hasDot) << teamLevel;
    }
}

TEST_F(NoticeRulesTest, NewEquipmentIsProposedToAllWhomItMakesStronger) {
    addDressedCharacter(1, 100);
    addDressedCharacter(2, 100);
    addDressedCharacter(3, 900);
    addDressedCharacter(4, 100).m_saveEquipInstanceIdMap.erase(CharacterEquipType::Hat);
    const EquipData& sword = addEquip(100, "Weapon", 500);
    notices().OBS_equipCreated(&sword);
    notices().OBS_equipCreated(&addEquip(101, "Weapon", 500));
    notices().OBS_equipCreated(&addEquip(102, "Hat", 50));
    notices().OBS_equipCreated(&addEquip(103, "Body", 5000, JobType::Archer));
    notices().updateEquipNotice();
    for (auto [character, hasDot] : {std::pair{1, true}, {2, true}, {3, false}, {4, false}}) {
        EXPECT_EQ(isOn(NoticeManager::getCharUIPartBtnKey(character, "Weapon")), hasDot) << character;
        EXPECT_EQ(isOn("cc_equip_tab:hero" + std::to_string(character)), hasDot) << character;
    }
    ASSERT_EQ(notices().m_newEquip.size(), 1u);
    EXPECT_EQ(notices().m_newEquip[0].hitCount, 2);
    EXPECT_TRUE(isOn("notice_char_p_1Weapon100"));
    EXPECT_EQ(NoticeManager::calcNewMaxPower4Equip(record().m_characterDataMap[1]),
              (std::array<const EquipData*, 4>{nullptr, nullptr, &sword, nullptr}));

    notices().hadShowEquip();
    EXPECT_TRUE(isOn("notice_char"));
    notices().registerEquipNode(1, &sword, Node::create(), {1, 1});
    notices().hadShowEquip();
    EXPECT_FALSE(isOn("notice_char"));
}

TEST_F(NoticeRulesTest, TheBagHasADotUntilEveryNewPartWasSeen) {
    notices().OBS_equipCreated(&addEquip(1, "Weapon", 1));
    notices().OBS_equipCreated(&addEquip(2, "Cloak", 1));
    notices().hadShowBagEquip(2);
    EXPECT_FALSE(isOn("notice_bag_ui_equip_2"));
    EXPECT_TRUE(isOn("notice_bag_ui_equip_1") && isOn("notice_bag_ui"));
    notices().hadShowBagEquip(1);
    notices().updateBagFragment(1);
    EXPECT_TRUE(isOn("notice_bag_ui_fragment"));
    EXPECT_FALSE(isOn("notice_bag_ui"));
}

TEST_F(NoticeRulesTest, FragmentsRecruitOrGiveAStar) {
    addCharacter(1, "owned");
    addCharacter(2, "fiveStars").m_saveStarLevel = 5;
    setParameter("upgrade_star_need_1", 30);
    config().m_policyEntInfoMap["piece"] = config().m_policyEntInfoMap["policy_Aid1"] =
        config().m_policyEntInfoMap["twin"] = {};
    config().m_policyEntInfoMap["twin"].RelateId = config().m_aidEntInfoMap["echo"].RelateId = "owned";
    config().m_aidEntInfoMap["aid"].RelateId = "monster";
    struct Case {
        std::string id;
        ItemType kind;
        int count;
        bool hasDot, recruits;
    };
    using enum ItemType;
    for (const Case& one : {Case{"owned", PlayRole, 30, true, false},
                            {"owned", PlayRole, 29, false, false},
                            {"fiveStars", PlayRole, 999, false, false},
                            {"new", PlayRole, 20, true, true},
                            {"new", PlayRole, 19, false, false},
                            {"Demo_1", PlayRole, 20, false, false},
                            {"ASSA_Initial", PlayRole, 20, false, false},
                            {"piece", PolicyRole, 20, true, true},
                            {"policy_Aid1", PolicyRole, 20, false, false},
                            {"twin", PolicyRole, 20, false, false},
                            {"aid", AidRole, 20, true, true},
                            {"echo", AidRole, 20, false, false},
                            {"ore", Material, 20, false, false}}) {
        SCOPED_TRACE(one.id + " " + std::to_string(one.count));
        FragmentDataInfo fragment;
        fragment.type = one.kind;
        fragment.requiredCount = 20;
        config().addFragmentInfo("Fragment_" + one.id, fragment);
        config().addFragmentInfo("short", fragment);
        record().firstAttr_ownFragmentMap = {{"Fragment_" + one.id, one.count}, {"short", 99}};
        notices().updateEntHandbook();
        EXPECT_EQ(isOn("hb_" + one.id), one.hasDot);
        EXPECT_EQ(isOn("hb_ui"), one.hasDot);
        EXPECT_EQ(isOn(one.kind == PlayRole  ? "hb_r_tab"
                       : one.kind == AidRole ? "hb_a_tab"
                                             : "hb_p_tab"),
                  one.hasDot);
        EXPECT_EQ(isOn("hb_g_" + one.id), one.recruits);
        EXPECT_EQ(notices().isCharCanZM(one.id), one.recruits && one.kind == PlayRole);
        EXPECT_EQ(isOn("cc_su_tab:owned"), one.hasDot && one.id == "owned");
    }
    EXPECT_FALSE(isOn("hb_piece"));
}

TEST_F(NoticeRulesTest, ADailyMissionWaitsForItsStage) {
    auto& missions = DayMissionManager::getInstance()->getDayMissionRecordInfo();
    missions = {{"one", {.unlockStage = "stage5", .m_isComplete = true}}};
    notices().completeDM("one");
    EXPECT_FALSE(isOn("notice_dm"));
    StageRecordManager::getInstance()->unlockStageWithDif("stage5", SectionDifficulty::Normal);
    notices().updateDMNotice();
    notices().updateAchNotice();
    EXPECT_TRUE(isOn("notice_dm_tab") && isOn("notice_dm"));
    missions["one"].m_isClaimed = true;
    notices().hadClaimDM("one");
    EXPECT_FALSE(isOn("notice_dm"));
}

TEST_F(NoticeRulesTest, AnAchievementHasADotOnceTheOneBeforeIsClaimed) {
    auto& achievements = MissionManager::getInstance()->m_allAchievementMap;
    achievements = {{1, {.m_type = 1}}, {2, {.m_type = 2, .m_preType = 1, .m_isComplete = true}}};
    const auto dots = [] {
        notices().updateAchNotice();
        return std::array{isOn(NoticeKeys::getAchTabKey(1)), isOn(NoticeKeys::getAchTabKey(2)),
                          isOn("notice_ach_tab"), isOn(StringDefine::NOTICE_DM_UI)};
    };
    EXPECT_EQ(dots(), (std::array{false, false, false, false}));
    achievements[1].m_isComplete = true;
    EXPECT_EQ(dots(), (std::array{true, false, true, true}));
    achievements[1].m_isClaimed = true;
    EXPECT_EQ(dots(), (std::array{false, true, true, true}));
    achievements[2].m_isClaimed = true;
    EXPECT_EQ(dots(), (std::array{false, false, false, false}));
}

TEST_F(NoticeRulesTest, MailHasADotForARewardOrForNews) {
    for (auto [isTaken, news, hasDot] :
         {std::tuple{false, "no", true}, {true, "no", false}, {true, "yes", true}}) {
        record().m_mailDataMap["1"].hasGetReward = isTaken;
        record().m_webserverNotifyInfoMap["notify_newMail"] = news;
        notices().updateMail();
        EXPECT_EQ(isOn("mailBtn"), hasDot);
    }
}

TEST_F(NoticeRulesTest, ANormalDrawIsFreeOnlyWhileSomeAreLeft) {
    for (auto [normalWait, rareWait, left, isNormalFree, isAnyFree] :
         {std::tuple{0, 100, 0, false, false}, {0, 100, 1, true, true}, {1, 0, 1, false, true}}) {
        FreeDraws::getInstance()->left = left;
        notices().updateFreeGacha(normalWait, rareWait);
        EXPECT_EQ(isOn("notice_gacha_n_btn"), isNormalFree);
        EXPECT_EQ(isOn("notice_gacha_ui"), isAnyFree);
    }
}

TEST_F(NoticeRulesTest, TheGuildTellsOfItsFirstThreeTasks) {
    GuildMgr& guild = *GuildMgr::getInstance();
    guild.m_isInfoLoaded = true;
    guild.m_memberMap["me"] = {};
    setParameter("guild_donate_times", 0.9f);
    for (auto [position, status, minutes, hasDot] :
         {std::tuple{2, 1, 1441, true}, {2, 1, 1439, false}, {2, 0, 1441, false}, {3, 1, 1441, false}}) {
        guild.m_hangupTasks.assign(4, {});
        guild.m_hangupTasks[position] = {.status = status,
                                         .time = static_cast<int>(NetWorkTime::getTime()) - minutes * 60};
        notices().updateGuildNotice();
        EXPECT_EQ(isOn("gd_st"), hasDot);
        EXPECT_EQ(isOn("gd_ui"), hasDot);
    }
    setParameter("guild_donate_times", 1);
    notices().updateGuildNotice();
    EXPECT_TRUE(isOn("gd_dt") && isOn("gd_ui"));
    guild.m_memberMap.clear();
    notices().updateGuildNotice();
    EXPECT_FALSE(isOn("gd_ui"));
}

TEST_F(NoticeRulesTest, APetWantsFoodOrABetterGem) {
    for (auto [id, type, level] : {std::tuple{"red1", 1, 1}, {"red2", 1, 2}, {"blue9", 2, 9}}) {
        config().m_petGemInfoMap[id].gemType = type;
        config().m_petGemInfoMap[id].gemLevel = level;
    }
    record().setOwnPetExp(5);
    for (auto [isOwned, level, maxExp, gem, hasDot] : {std::tuple{true, 3, 0, "red2", true},
                                                       {true, 2, 0, "red2", false},
                                                       {true, 3, 0, "red1", false},
                                                       {true, 3, 0, "blue9", false},
                                                       {true, 3, 0, "unknown", false},
                                                       {true, 3, 10, "red1", true},
                                                       {false, 3, 10, "red2", false}}) {
        record().m_petDataVec = {{.curLevel = level,
                                  .maxExp = maxExp,
                                  .isUnlocked = isOwned,
                                  .gemMap = {{0, "red1"}, {7, ""}},
                                  .gemTypeMap = {{0, 1}},
                                  .slot_unlock = {3}}};
        record().m_petGemMap = {{gem, 1}};
        notices().updatePet();
        EXPECT_EQ(isOn("pet_ui"), hasDot) << gem << " " << level << " " << maxExp;
    }
}

TEST_F(NoticeRulesTest, FriendsCountOnlyOnceTheirListHasCome) {
    FriendMgr& friends = *FriendMgr::getInstance();
    friends.m_friends["one"].get = "g";
    for (const bool isLoaded : {false, true}) {
        friends.m_isListLoaded = isLoaded;
        notices().updateFriendNotice();
        EXPECT_EQ(isOn("notice_friend_ui"), isLoaded);
    }
}

TEST_F(NoticeRulesTest, AnActivityHasADotForARewardOrAnUnseenTrailer) {
    using enum ActivityType;
    constexpr char kPast[] = "1990-01-01";
    constexpr char kFuture[] = "2037-01-01";
    const auto update = [&](ActivityType type, const char* start, int status) {
        ActivityRecord::getInstance()->m_activityContainer["a"] = {
            {.startTime = start, .type = static_cast<int>(type), .trailerStartTime = kPast},
            {{.status = status}}};
        notices().updateActivity("a");
        return std::array{isOn("notice_ac_a"), isOn("notice_ac"), isOn("acGiftBtn")};
    };
    EXPECT_EQ(update(StagePassed, kPast, ActivityExtraInfo::kClaimable), (std::array{true, true, false}));
    EXPECT_EQ(update(StagePassed, kPast, ActivityExtraInfo::kClaimed), (std::array{false, false, false}));
    EXPECT_EQ(update(StagePassed, kFuture, ActivityExtraInfo::kInProgress), (std::array{true, true, false}));
    notices().hadShowActivityTrailer("a");
    EXPECT_EQ(update(StagePassed, kFuture, ActivityExtraInfo::kClaimable), (std::array{false, false, false}));
    EXPECT_EQ(update(LevelRewards, kPast, ActivityExtraInfo::kClaimable), (std::array{false, false, true}))
        << "it has a button of its own";
}

// As the row of a piece that is sold: its key never changes again.
TEST_F(NoticeRulesTest, WhatAClosedWindowLeavesBehindIsLetGoWithinASecond) {
    notices().updateImp();
    const RefPtr<Node> shown = adopt(new Node);
    notices().registerNode("shown", shown);
    notices().registerNode("closed", adopt(new Node));
    run(1.1f);
    EXPECT_TRUE(notices().getNoticeLevel("shown")->node);
    EXPECT_FALSE(notices().getNoticeLevel("closed")->node);
}

TEST_F(NoticeRulesTest, CountedActivitiesKeepTheirDotUntilTheLastIsClaimed) {
    notices().completeActivity("a");
    notices().completeActivity("b");
    notices().hadClaimActivity("a");
    notices().hadClaimActivity("a");
    EXPECT_TRUE(isOn("notice_ac"));
    notices().hadClaimActivity("b");
    EXPECT_FALSE(isOn("notice_ac"));
}

}  // namespace
}  // namespace Orvanta
