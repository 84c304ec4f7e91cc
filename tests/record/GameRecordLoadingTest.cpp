#include "app/start/ModeFlags.h"
#include "config/ConfigDataManager.h"
#include "core/files/Cryptor.h"
#include "core/files/ResourceFiles.h"
#include "engine/io/FileUtils.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/activities/missions/MissionManager.h"
#include "player/notices/GlobalObservableCenter.h"
#include "record/GameRecord.h"
#include "record/RecordHelper.h"
#include "record/StageRecordManager.h"
#include "record/json/JsonCreator.h"
#include "record/json/save/JsonArchive.h"
#include "record/storage/CloudStorage.h"
#include "record/storage/OnlineLocalStorage.h"
#include "record/types/TowerParam.h"
#include "support/FilesTest.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {
namespace {

template <class T>
void addSection(JsonDocument& document, const char* name) {
    json::JsonArchive().save_to_key(document, name, T::getInstance());
}

// The game itself never writes this document.
std::string savedGame() {
    JsonDocument document;
    document.SetObject();
    addSection<GameRecord>(document, "GameRecord");
    addSection<StageRecordManager>(document, "StageRecordManager");
    addSection<ActivityRecord>(document, "ActivityRecord");
    addSection<MissionManager>(document, "MissionManager");
    addSection<NoticeManager>(document, "NoticeManager");
    return Cryptor::Encrypt(JsonCreator::getStringFromJson(document));
}

class GameRecordLoadingTest : public FilesTest {
protected:
    void SetUp() override {
        FilesTest::SetUp();
        put("data/cipher.key", "8 bytes.");
        playOnline();
        forgetEverything();
        isDebugMode = false;
    }
    void TearDown() override {
        playOnline();
        forgetEverything();
        ConfigDataManager::deleteInstance();
        isDebugMode = true;
        FilesTest::TearDown();
    }

    static void forgetEverything() {
        GameRecord::clearAll();
        StageRecordManager::deleteInstance();
        ActivityRecord::deleteInstance();
        MissionManager::deleteInstance();
        GlobalObservableCenter::deleteInstance();
        NoticeManager::deleteInstance();
    }

    // The offline mode outlasts its file, so the game must read each change.
    void playOnline() {
        put("offlineMode.txt", "no");
        EXPECT_FALSE(isOfflineVer());
    }
    void playOffline() { put("offlineMode.txt", "yes"); }

    static GameRecord& record() { return *GameRecord::getInstance(); }
};

TEST_F(GameRecordLoadingTest, offlineGameComesBackFromItsSave) {
    playOffline();
    record().m_saveGold = 12;
    record().setFirstRoleId(3);
    record().m_characterDataMap[3].m_saveSkillMap = {{"slash", 2}};
    record().m_equipDataMap[8].m_infoId = "axe";
    record().m_saveCurActiveSetIds[1] = {"set"};
    record().m_curTowerParams.resize(1);
    StageRecordManager::getInstance()->m_stageRecordInfos["s1"].passLevel = 3;
    StageRecordManager::getInstance()->setCurSectionDif(SectionDifficulty::Hard);
    ActivityRecord::getInstance()->m_activityContainer["a1"].basic.id = "a1";
    ActivityRecord::getInstance()->m_activityContainer["a1"].extras.resize(2);
    ActivityRecord::getInstance()->m_activityContainer["nameless"];
    MissionManager::getInstance()->m_allAchievementMap[2300].processCount = 5;
    NoticeManager::getInstance()->m_newEquip = {{8}};
    GameRecord::getCloudStorage().save(savedGame(), false);

    forgetEverything();
    record().load();
    EXPECT_FALSE(GameRecord::s_isFirst);
    EXPECT_EQ(record().m_saveGold, 12);
    EXPECT_EQ(record().getFirstRoleId(), 3);
    EXPECT_EQ(record().m_characterDataMap[3].getSkillLevelById("slash"), 2);
    EXPECT_EQ(record().m_equipDataMap[8].m_infoId, "axe");
    EXPECT_EQ(record().m_saveCurActiveSetIds[1].front(), "set");
    EXPECT_EQ(record().m_curTowerParams.size(), 1u);
    EXPECT_EQ(StageRecordManager::getInstance()->m_stageRecordInfos["s1"].passLevel, 3);
    EXPECT_EQ(StageRecordManager::getInstance()->getCurSectionDif(), SectionDifficulty::Hard);
    const auto& activities = ActivityRecord::getInstance()->m_activityContainer;
    ASSERT_EQ(activities.size(), 1u);
    EXPECT_EQ(activities.at("a1").extras.size(), 2u);
    EXPECT_EQ(MissionManager::getInstance()->m_allAchievementMap[2300].processCount, 5);
    ASSERT_EQ(NoticeManager::getInstance()->m_newEquip.size(), 1u);
    EXPECT_EQ(NoticeManager::getInstance()->m_newEquip[0].instanceId, 8);

    forgetEverything();
    record().loadOnlineLocalStorage();
    EXPECT_EQ(record().m_saveGold, 0);
    EXPECT_EQ(NoticeManager::getInstance()->m_newEquip.size(), 1u);
}

TEST_F(GameRecordLoadingTest, whatIsNoSaveLeavesTheRecord) {
    playOffline();
    record().m_saveGold = 12;
    for (const std::string save :
         {"", "noise", "[]", "{\"GameRecord\":7}", "{\"GameRecord\":{\"m_saveGold\":{}}}"}) {
        record().load(Cryptor::Encrypt(save));
        EXPECT_EQ(record().m_saveGold, 12) << save;
    }
}

TEST_F(GameRecordLoadingTest, debugModeUnlocksTheLoadedGame) {
    playOffline();
    isDebugMode = true;
    record().load(savedGame());
    EXPECT_EQ(record().getCurSkillUnlockIdx(), GameRecord::kAllSkillsUnlocked);
    EXPECT_TRUE(StageRecordManager::getInstance()->checkStageIsUnlock("stage50"));
    EXPECT_EQ(StageRecordManager::getInstance()->getMaxUnlockSectionIdx(), 4);
}

TEST_F(GameRecordLoadingTest, onlineOnlyTheSettingsAreLocal) {
    const std::string save = savedGame();
    record().m_saveGold = 12;
    record().load(save);
    record().load();
    EXPECT_TRUE(GameRecord::s_isFirst);
    EXPECT_EQ(record().m_saveGold, 12);

    OnlineLocalStorage::getInstance()->LoadStorage("ann_1");
    OnlineLocalStorage::getInstance()->SetValue("music_on", 0, false);
    record().save();
    EXPECT_TRUE(FileUtils::instance().fileExists("ann_1"));
}

TEST_F(GameRecordLoadingTest, prologueIsOfferedOnceForEachServer) {
    GameRecord::s_curServerId = 12;
    EXPECT_TRUE(record().isFirstInGame());
    record().alreadyPassPrologue();
    EXPECT_FALSE(record().isFirstInGame());
    GameRecord::s_curServerId = 13;
    EXPECT_TRUE(record().isFirstInGame());

    playOffline();
    for (const auto& [marker, isFirst] :
         std::vector<std::pair<const char*, bool>>{{"1", true}, {"", false}}) {
        put("player.firstrd", marker);
        EXPECT_EQ(record().isFirstInGame(), isFirst) << marker;
    }
}

TEST_F(GameRecordLoadingTest, newPlayerStartsWithAPlaceholderAndOneTowerRun) {
    CharacterEntInfo placeholder;
    placeholder.Id = CharacterData::kPlaceholderId;
    ConfigDataManager::getInstance()->addCharacterEntInfo(placeholder.Id, placeholder);
    record().initFirstData();
    ASSERT_EQ(record().m_characterDataMap.size(), 1u);
    EXPECT_EQ(record().m_characterDataMap.begin()->second.m_infoId, "ASSA_Initial");
    EXPECT_EQ(record().m_curTowerParams.size(), 1u);
    EXPECT_EQ(RecordHelper::m_self, nullptr);
}

}  // namespace
}  // namespace Orvanta
