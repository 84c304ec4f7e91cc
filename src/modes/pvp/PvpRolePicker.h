#pragma once

#include <functional>
#include <string>

#include "stages/prefight/StageRoleChooseListView.h"

namespace Orvanta {

// The list of characters as the arena and the live match open it: a tap on a locked one offers to recruit it.
struct PvpRolePicker {
    StageType stage;
    UITypeName host;
    int currentId;
    std::function<void(int charInstanceId)> onPicked;
    // Who is marked in the list after a recruiting.
    std::function<int()> getMarkedId;
    std::function<void(const std::string& characterId, int charInstanceId)> onRecruited;

    // Null when the layout is missing.
    StageRoleChooseListView* open() const;
};

}  // namespace Orvanta
