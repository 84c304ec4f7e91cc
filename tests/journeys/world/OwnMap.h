#pragma once

#include "battle/world/script/LuaScriptEngine.h"
#include "journeys/battle/OwnStage.h"

namespace Orvanta {

// The veteran on the package's maps, in a stage that each test writes and that nothing ends by itself.
class OwnMap : public OwnStage {
public:
    // The first room has this look and this logic; `more` are further elements of the stage.
    void enter(const std::string& look, const std::string& logic, const std::string& more = "") {
        put("data/map/room.xml", "<logic>" + logic + "</logic>");
        put("data/stage/proving.xml",
            R"(<stage><simpleInfo enterMapId="1" suggestFightScore="300"/><mapMapping>
            <info id="1" logicFile="room" mapFile=")" +
                look + R"("/><info id="2" mapFile="bandit_camp" logicFile="empty"/>
            <info id="3" mapFile="snow_peak" logicFile="empty"/></mapMapping>)" +
                more + "</stage>");
        enterStage("proving");
    }

    static int scriptVar(const char* name) { return LuaScriptEngine::getInstance()->getGlobalVar(name); }
};

}  // namespace Orvanta
