/*
 * Gives each test of replies a fresh start: the record, the activities, the guild, the stages and
 * the parser's login state are dropped before the test and again after it.
 */
#pragma once

#include "app/start/ModeFlags.h"
#include "features/activities/activities/ActivityRecord.h"
#include "features/guild/GuildMgr.h"
#include "record/GameRecord.h"
#include "record/StageRecordManager.h"
#include "record/json/JsonParser.h"
#include "support/EngineTest.h"
#include "town/topbar/TopFrameNode.h"

namespace Orvanta {

// A player who has just begun; replies change the record.
class ReplyTest : public EngineTest {
protected:
    ReplyTest() { isDebugMode = false; }
    ~ReplyTest() override {
        forget();
        isDebugMode = true;
    }

    // Set before the constructor's body runs. begin() clears first, since a reference taken
    // earlier would be to the old record.
    GameRecord& record = begin();

private:
    static GameRecord& begin() {
        forget();
        return *GameRecord::getInstance();
    }
    static void forget() {
        GameRecord::clearAll();
        ActivityRecord::deleteInstance();
        GuildMgr::deleteInstance();
        StageRecordManager::deleteInstance();
        JsonParser::resetLoginState();
    }
};

}  // namespace Orvanta
