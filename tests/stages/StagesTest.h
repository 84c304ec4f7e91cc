/*
 * Rebuilds the records, the stage tables and a small roster before each stage test. SetUp drops
 * the table singletons before it loads them, so changes a test made to them do not reach the next
 * one, and it adds the characters only after that. Fixtures built on this one work on the shared
 * singletons through the static accessors, and TearDown clears the records and ends the stage
 * session.
 */
#pragma once

#include "app/start/ModeFlags.h"
#include "config/ConfigDataManager.h"
#include "config/StageInfoConfigManager.h"
#include "engine/io/FileUtils.h"
#include "record/GameRecord.h"
#include "record/RecordHelper.h"
#include "record/StageRecordManager.h"
#include "stages/session/StageGlobalInfoManager.h"
#include "support/ServerTest.h"

namespace Orvanta {

// The package's tables, and a player with three characters, 1 to 3, of whom the first leads.
class StagesTest : public ServerTest {
protected:
    void SetUp() override {
        ServerTest::SetUp();
        isDebugMode = false;
        GameRecord::clearAll();
        ConfigDataManager::deleteInstance();
        StageInfoConfigManager::deleteInstance();
        config().init(nullptr);
        for (const char* infoId : {"ASSA_1", "MASTER_1", "ASSA_1"}) {
            CharacterData character;
            character.m_infoId = infoId;
            // The size is read before the insertion, so the ids come out as 1, 2 and 3.
            character.m_saveInstanceId = static_cast<int>(record().m_characterDataMap.size()) + 1;
            record().addCharDataToMap(character);
        }
        record().setCurRoleId(1, StageType::Normal, 0);
    }
    void TearDown() override {
        GameRecord::clearAll();
        ServerTest::TearDown();
        StageGlobalInfoManager::end();
    }

    static ConfigDataManager& config() { return *ConfigDataManager::getInstance(); }
    static GameRecord& record() { return *GameRecord::getInstance(); }
    static StageRecordManager& progress() { return *StageRecordManager::getInstance(); }
    static StageGlobalInfoManager& session() { return *StageGlobalInfoManager::ensure(); }
    // The stage as the tables will give it: one empty room with this id, unless the test changes that.
    static StageInfo& makeStage(const std::string& name, const std::string& mapId = "1") {
        StageInfo& stage = *StageInfoConfigManager::getInstance()->getStageInfoByStageName(name);
        // The whole entry is reset, so a name the loaded tables already hold keeps none of its own
        // rooms or rewards.
        stage = {};
        stage.name = name;
        // This stays "1" even if mapId differs; such a stage needs a mode that picks its room in
        // another way.
        stage.simpleInfo.enterMapId = "1";
        stage.mapMapping[mapId] = {mapId, "data/map/town_gate.xml", "data/map/empty.xml", 2272};
        return stage;
    }
    // An instanceId used twice replaces the earlier aid, and -1 ties the aid to no character.
    static void addAid(const std::string& infoId, int instanceId, int relatedCharacter = -1) {
        AidEntData aid;
        aid.m_infoId = infoId;
        aid.m_saveInstanceId = instanceId;
        aid.m_saveRelatedInstanceId = relatedCharacter;
        record().m_aidEntDataMap[instanceId] = aid;
    }
};

}  // namespace Orvanta
