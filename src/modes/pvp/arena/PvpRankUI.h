#pragma once

#include <vector>

#include "core/windows/ModuleUI.h"
#include "engine/ui/ListView.h"

namespace Orvanta {

struct PvpBoardData;

// The best fifty of the arena, beside the player's own figures.
class PvpRankUI : public ModuleUI {
public:
    static PvpRankUI* create() { return createObject<PvpRankUI>(); }
    bool init() override;

    void setSelfDataInfo(const PvpBoardData& self);
    void showPlayers(const std::vector<PvpBoardData>& players);

private:
    void close();

    ListView* m_list = nullptr;
    bool m_isClosing = false;
};

}  // namespace Orvanta
