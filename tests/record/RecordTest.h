#pragma once

#include "app/start/ModeFlags.h"
#include "config/ConfigDataManager.h"
#include "config/StageInfoConfigManager.h"
#include "player/notices/GlobalObservableCenter.h"
#include "record/GameRecord.h"
#include "record/RecordHelper.h"
#include "record/StageRecordManager.h"
#include "server/pending/CacheWebserversData.h"
#include "server/pending/WaitingChanges.h"
#include "support/FilesTest.h"

namespace Orvanta {

// A new player without any table: the test adds what it needs.
class RecordTest : public FilesTest {
protected:
    void SetUp() override {
        FilesTest::SetUp();
        isDebugMode = false;
    }
    void TearDown() override {
        isDebugMode = true;
        GameRecord::clearAll();
        StageRecordManager::deleteInstance();
        StageInfoConfigManager::deleteInstance();
        ConfigDataManager::deleteInstance();
        WaitingChanges::deleteInstance();
        FilesTest::TearDown();
    }

    static GameRecord& record() { return *GameRecord::getInstance(); }
    static ConfigDataManager& config() { return *ConfigDataManager::getInstance(); }
    static RecordHelper& pending() { return *RecordHelper::getInstance(); }

    static void addItem(const std::string& id, ItemType type, const std::string& subType = {}) {
        ItemDataInfo item;
        item.ItemID = id;
        item.Type = type;
        item.SubType = subType;
        config().addItemData(id, item);
    }

    static void addEquip(const std::string& id, const std::string& setId = {}) {
        EquipBaseDataInfo info;
        info.Atk = 7;
        info.Color = 2;
        info.equipSetId = setId;
        config().addEquipInfo(id, info);
    }
};

}  // namespace Orvanta
