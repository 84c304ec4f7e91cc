/*
 * Declares the guild task page, which keeps the layout's offer nodes and the slots for running
 * tasks. Scheduling starts in onEnter and ends in onExit, and m_second thins the frame updates to
 * one redraw a second.
 */
#pragma once

#include <array>

#include "core/base/LocalTriggerTimer.h"
#include "features/guild/ObservesGuild.h"
#include "features/guild/tabs/GuildMainTabFrame.h"
#include "features/guild/tabs/HangupTaskSlot.h"

namespace Orvanta {

class ButtonWithLabel;

// The three tasks on offer, and those under way.
class GuildHangupTab : public ObservesGuild<GuildMainTabFrame> {
public:
    // Sizes both arrays and sets how many tasks getTasks waits for. A fourth would need a
    // "task-4-node" in the layout as well.
    static constexpr int kTasks = 3;

    static GuildHangupTab* create() { return createObject<GuildHangupTab>(); }

    bool init() override;
    void onEnter() override;
    void onExit() override;
    void update(float dt) override;
    void onSwitchTo() override { refreshData(); }
    void refreshData();
    void refreshTimeData();

    void onRefreshBtnClicked();
    void onTakeBtnClicked(int taskIndex);
    void onClaimBtnClicked(int slot);

    void OBS_OnGetHangupTasks(bool isOk, Text error) override;
    void OBS_OnRefreshHangupTasks(bool isOk, Text error) override { OBS_OnGetHangupTasks(isOk, error); }
    void OBS_OnTakeHangupTask(bool isOk, Text error) override;
    void OBS_OnClaimHangupTask(bool isOk, const HangupTaskData& task, Text error) override;

private:
    void showRefreshTimer();

    ButtonWithLabel* m_refreshBtn = nullptr;
    std::array<Node*, kTasks> m_offers{};
    // Filled from the left with running tasks, so a position here differs from the index in
    // m_offers, which follows GuildMgr's order.
    std::array<HangupTaskSlot, kTasks> m_slots;
    LocalTriggerTimer m_second{1};
};

}  // namespace Orvanta
