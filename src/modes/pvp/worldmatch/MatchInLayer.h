#pragma once

#include "core/windows/ModuleUI.h"
#include "engine/ui/ListView.h"
#include "record/types/WorldMatchInfo.h"

namespace Orvanta {

// Fights of the world match. While their time lasts they come one by one with the server's clock, and then
// the window closes; afterwards it lists them all.
class MatchInLayer : public ModuleUI {
public:
    static MatchInLayer* create(const MatchRecordData& fights) { return createObject<MatchInLayer>(fights); }
    using ModuleUI::init;
    bool init(const MatchRecordData& fights);

private:
    bool isLive() const;
    void listAll();
    void beginLive();
    void _updateDynamicListView();
    void present(const MatchMsgData& fight);

    MatchRecordData m_fights;
    ListView* m_list = nullptr;
    std::int64_t m_nextIndex = 0;
};

}  // namespace Orvanta
