#pragma once

#include <array>
#include <functional>
#include <vector>

#include "battle/world/guide/GuideHelper.h"
#include "core/widgets/CheckBoxTabs.h"
#include "core/windows/ModuleUI.h"
#include "features/equipment/handbook/HandbookModel.h"
#include "features/equipment/handbook/HandbookSetList.h"

namespace engine {
class Label;
}

namespace Orvanta {

// Shows the sets that a job can wear: which pieces the player has, how they look, and where the others are.
class EquipSetHandbookUI : public ModuleUI, public GuideHelper {
public:
    using SetInfo = HandbookSet;

    static void createAsync(const std::function<void(EquipSetHandbookUI*)>& ready) {
        Orvanta::createAsync(ready);
    }

    void refreshJobData(JobType job);
    // False when all are in the list.
    bool addOneEquipSet();
    void refreshEquipSetData(const std::string& setId);

    void preparePreload() override;
    void afterPreloaded() override { initImp(); }
    void update(float dt) override;

private:
    static constexpr int kJobCount = 6;

    bool initImp();
    void choose(int index);
    void showPiece(ItemBoxWithText& box, const HandbookPiece& piece);
    void showWhereToGet(const ItemBoxWithText& box, const EquipBaseDataInfo& kind);
    int& selectedIndex() { return m_selectedIndexByJob[static_cast<int>(m_curJob)]; }

    JobType m_curJob = JobType::Assa;
    std::vector<SetInfo> m_sortedSets;
    int m_nextAddIndex = 0;
    std::array<int, 16> m_selectedIndexByJob{};

    CheckBoxTabs m_jobTabs;
    HandbookSetList m_list;
    HandbookModel m_model;
    Label* m_nameLabel = nullptr;
    std::array<ItemBoxWithText*, 4> m_pieceBoxes{};
};

}  // namespace Orvanta
