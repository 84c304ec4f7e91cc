/*
 * Declares the guild page that keeps one set of node pointers per building and redraws them all
 * when it is switched to or the guild changes.
 */
#pragma once

#include <map>
#include <string>

#include "features/guild/ObservesGuild.h"
#include "features/guild/tabs/GuildMainTabFrame.h"

namespace engine {
class Armature;
}

namespace Orvanta {

// The guild's four buildings, with what each adds or when it unlocks.
class GuildBuildingTab : public ObservesGuild<GuildMainTabFrame> {
public:
    static GuildBuildingTab* create() { return createObject<GuildBuildingTab>(); }

    bool init() override;
    void onSwitchTo() override { refreshData(); }
    bool followGuild() override {
        refreshData();
        return true;
    }
    void refreshData();

    void OBS_OnUpgradeBuilding(bool isOk, Text name, Text error) override;

private:
    // Plain pointers into the layout, which this struct doesn't own. They start null and are
    // filled by bindBuilding.
    struct BuildTab {
        Node* node = nullptr;
        Node* picture = nullptr;
        Node* upButton = nullptr;
        Node* lockedButton = nullptr;
        Node* lock = nullptr;
        Armature* levelUp = nullptr;
    };

    void bindBuilding(Text name);
    void showBuilding(Text name, const BuildTab& building);
    void celebrate(Text name);

    // Keyed by building name, the same name that finds the building's node in the layout and its
    // data in GuildMgr.
    std::map<std::string, BuildTab> m_buildings;
};

}  // namespace Orvanta
