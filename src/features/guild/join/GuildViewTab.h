#pragma once

#include "features/guild/GuildListRow.h"
#include "record/types/GuildMiniData.h"

namespace Orvanta {

class ButtonWithLabel;

// A guild in the list of those that can be joined.
class GuildViewTab : public GuildListRow {
public:
    static GuildViewTab* create() { return createObject<GuildViewTab>(); }

    bool init() override;
    void setData(const GuildMiniData& guild);
    void onRequestBtnClicked();
    void onViewBtnClicked();
    void onRequestJoinResult(bool isOk);

private:
    bool isRequested() const { return m_guild.req == "1"; }
    void showRequestState();

    GuildMiniData m_guild;
    ButtonWithLabel* m_requestBtn = nullptr;
};

}  // namespace Orvanta
