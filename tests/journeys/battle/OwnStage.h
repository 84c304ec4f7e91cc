#pragma once

#include "battle/world/drama/DramaManager.h"
#include "journeys/support/Battle.h"
#include "stages/session/CurrentStage.h"

namespace Orvanta {

// The veteran, in small stages that the test writes into the device's own folder.
class OwnStage : public Journey {
public:
    void SetUp() override {
        Journey::SetUp();
        expectMissing("data/trigger/own.lua");
        enterAs("veteran");
    }

    // A wolf that does nothing.
    static std::string wolf(const std::string& name, int x, const std::string& more = "",
                            const std::string& inside = "") {
        return "<param id='WOLF_1' name='" + name + "' posX='" + std::to_string(x) + "' " + more + ">" +
               inside + "</param>";
    }

    // Map "0" has the entities, map "1" is empty. Its script is "data/trigger/own.lua", if there is one.
    static void writeStage(const std::string& name, const std::string& entities,
                           const std::string& conditions = "", const std::string& more = "") {
        put("data/map/" + name + ".xml", "<logic><entity>" + entities + "</entity></logic>");
        put("data/stage/" + name + ".xml",
            "<stage><simpleInfo enterMapId='0' suggestFightScore='0' stageScriptFile='own'/><mapMapping>"
            "<info id='0' mapFile='town_gate' logicFile='" +
                name +
                "'/><info id='1' mapFile='snow_peak' logicFile='empty'/>"
                "</mapMapping><winFailed>" +
                conditions + "</winFailed>" + more + "</stage>");
    }

    void play(const std::string& entities, const std::string& conditions = "", const std::string& more = "") {
        const std::string name = "own" + std::to_string(++m_stageCount);
        writeStage(name, entities, conditions, more);
        enterStage(name);
        wait(0.3f);
    }

    // Old Wen is the player's aid from now on; answers his instance id.
    int chooseAid(int slot = 0) {
        static constexpr int kId = 50;
        logInWith([slot](Value& player) {
            player["aidEntMap"][std::to_string(kId)] = ValueMap{
                {"infoId", "aid_MASTER_1"}, {"id", kId}, {"skillId", "Staff_Fire"}, {"skillLevel", 1}};
            ValueList chosen(3, Value(-1));
            chosen[slot] = kId;
            player["curAidId"] = chosen;
        });
        return kId;
    }
    // Who is still being taught, in the stage that teaches.
    void becomeNewcomer() {
        changeAccount("player1");
        waitForBattle();
        sitThroughDramas();
    }

    static void playDrama(const std::string& text) {
        put("data/drama/own.txt", text);
        DramaManager::getGlobalDramaManager()->startPlayWorldDrama("data/drama/own.txt");
    }

    static bool isDecided() { return battle().getIsPreEnd() || battle().getIsEnd(); }

    template <class Kind>
    static int countOnFrame() {
        return std::ranges::count_if(battle().getChildren(),
                                     [](Node* child) { return dynamic_cast<Kind*>(child); });
    }

private:
    int m_stageCount = 0;
};

}  // namespace Orvanta
