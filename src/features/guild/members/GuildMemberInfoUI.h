#pragma once

#include <map>
#include <string>

#include "core/windows/ModuleUI.h"
#include "features/guild/ObservesGuild.h"

namespace engine {
class CheckBox;
}

namespace Orvanta {

// One member, and what the player's own role allows to do with him.
class GuildMemberInfoUI : public ObservesGuild<ModuleUI> {
public:
    static GuildMemberInfoUI* create(Text memberId) { return createObject<GuildMemberInfoUI>(memberId); }

    using ModuleUI::init;
    bool init(Text memberId);
    // The one that a save would give.
    void setCurRole(Text role);

    void OBS_OnChangeRole(bool isOk, Text memberId, Text error) override;
    void OBS_OnKickMember(bool isOk, Text memberId, Text error) override;
    void OBS_OnGiveMaster(bool isOk, Text error) override;

private:
    bool loadCSB();
    const char* chooseLayout() const;
    void bindActions();
    void showMember(const GuildMemberData& member);
    // Null once he has gone.
    const GuildMemberData* findMember() const;
    bool isOutranked() const;
    void kick();
    void saveRole();
    void giveMaster();

    std::string m_memberId;
    std::string m_chosenRole;
    std::map<std::string, CheckBox*> m_roleBoxes;
};

}  // namespace Orvanta
