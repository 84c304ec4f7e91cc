#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/windows/ModuleUI.h"
#include "player/notices/ObservesRecord.h"

namespace engine {
class ListView;
}

namespace Orvanta {

// Base of the two windows that show the record's wanted missions side by side.
class WantedListWindow : public ObservesRecord<ModuleUI>, public GuideHelper {
public:
    // A payment may have made a VIP.
    void OBS_RecordMoneyChanged() override;
    // No record has them. The list shows them with the answer.
    void fetchMissions();

protected:
    bool initWithList(const std::string& file, std::function<void()> close);

private:
    void _initListView();

    ListView* m_list = nullptr;
    int m_vipLevel = 0;
    // Where the layout has put the list.
    float m_listX = 0;
};

}  // namespace Orvanta
