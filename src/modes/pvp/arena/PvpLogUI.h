#pragma once

#include <map>
#include <string>

#include "core/windows/ModuleUI.h"
#include "engine/ui/ListView.h"

namespace Orvanta {

struct PvpLogData;

// The player's recent fights in the arena, the newest first.
class PvpLogUI : public ModuleUI {
public:
    static PvpLogUI* create() { return createObject<PvpLogUI>(); }
    bool init() override;

    void showLog(const std::map<std::string, PvpLogData>& log);

private:
    ListView* m_list = nullptr;
    Node* m_emptyHint = nullptr;
};

}  // namespace Orvanta
