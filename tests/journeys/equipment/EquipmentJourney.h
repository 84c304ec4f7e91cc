#pragma once

#include "config/LocaleManager.h"
#include "engine/io/FileUtils.h"
#include "journeys/support/Agreement.h"
#include "journeys/support/Journey.h"

namespace Orvanta {

// The veteran with spare pieces and materials.
class EquipmentJourney : public Journey {
public:
    static constexpr int kWornDagger = 0;
    // Instance ids of the spare pieces.
    static constexpr int kTempered = 901, kReed = 902, kStormDagger = 903, kStormSuit = 904, kNight = 905;

    void enter(const Preparation& prepare = nullptr) {
        enterAs("veteran", [&prepare](Value& player) {
            int id = kTempered;
            for (const char* kind :
                 {"Ring_tempered", "Helmet_reed", "Dagger_storm", "Armor_suit_storm", "Dagger_night"}) {
                player["equipMap"][std::to_string(id)] = ValueMap{{"infoId", kind}, {"id", id}, {"chId", -1}};
                ++id;
            }
            player["equipSn"] = id;
            for (const std::string kind : {"Ore", "Bone", "Leather", "Wood"})
                player["materialMap"][kind + "_3"] = 12;
            if (prepare) prepare(player);
        });
    }

    // With this one of the town's tutorials still to come.
    void enterToLearn(const std::string& guide) {
        enter([&guide](Value& player) {
            player["guideStatusMap"] = ValueMap();
            for (const std::string name : {"name", "talent", "2", "policy", "gacha", "dhamma1", "reinforce"})
                if (name != guide) player["guideStatusMap"]["guide_out_" + name] = true;
            player["teamLevel"] = 3;
        });
    }

    static EquipData& piece(int id) { return record().m_equipDataMap.at(id); }
    static int power() { return record().getCurRoleData(StageType::Normal, 0)->m_totalAtk; }

    void readAlert(const std::string& key) {
        waitUntil([&] { return static_cast<bool>(sees(localized(key))); });
        tap("Btn2");
    }

    void playOffline() { FileUtils::instance().writeFile("offlineMode.txt", "yes"); }

    // From the map to which a link has led.
    void returnToTown() {
        waitFor("star-richlabel");
        wait(2);
        // The link has opened its stage, too.
        ASSERT_TRUE(topWindow());
        tap(isShown("close-btn") ? "close-btn" : "closeBtn");
        wait(1);
        tap("closeBtn");
    }
};

}  // namespace Orvanta
