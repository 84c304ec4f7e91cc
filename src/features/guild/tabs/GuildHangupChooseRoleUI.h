#pragma once

#include <array>
#include <string>
#include <vector>

#include "core/windows/ModuleUI.h"
#include "features/characters/collection/EntBagData.h"
#include "features/guild/ObservesGuild.h"
#include "record/types/HangupTaskData.h"

namespace Orvanta {

class EntBagView;

// Picks who is sent on a task.
class GuildHangupChooseRoleUI : public ObservesGuild<ModuleUI> {
public:
    // Null for a task that isn't there.
    static GuildHangupChooseRoleUI* createWithTaskIndex(int taskIndex) {
        return createObject<GuildHangupChooseRoleUI>(taskIndex);
    }

    using ModuleUI::init;
    bool init(int taskIndex) { return initWithTaskIndex(taskIndex); }
    bool initWithTaskIndex(int taskIndex);
    // Somebody may have been recruited meanwhile.
    void onReShow() override { refreshCharList(); }
    void followRecord();
    // It closes for another task in this one's place.
    void OBS_OnGetHangupTasks(bool isOk, Text error) override;

    void refreshCharList();
    void onRoleIconClicked(int position);
    void onSlotBtnClicked(int slot);
    void updateSlots();
    void onGoBtnClicked();
    static void openEntHandbookUI(ItemType kind, const std::string& entityId);

private:
    static constexpr int kSlots = 3;

    bool addGrid();
    void bindSlots();
    void centerSlots();
    bool isChosen(const std::string& entityId) const;
    bool isFull() const { return std::ssize(m_chosen) >= m_task.need_count; }

    int m_taskIndex = 0;
    HangupTaskConfig m_task;
    // Entity ids, in the order of the slots.
    std::vector<std::string> m_chosen;
    std::array<ItemBoxWithText*, kSlots> m_boxes{};
    EntBagView* m_grid = nullptr;
};

}  // namespace Orvanta
