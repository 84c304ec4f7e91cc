#include "stages/prefight/StageRoleChooseListView.h"

#include "config/LocaleManager.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/events/Touch.h"
#include "features/characters/lists/CharListItemNode.h"
#include "record/GameRecord.h"

namespace Orvanta {

bool StageRoleChooseListView::init(StageType stage, int currentId, RoleType type, const Pick& pick,
                                   UITypeName host, const std::set<JobType>& jobs) {
    if (type != RoleType::Character && type != RoleType::Aid) return false;
    m_roleType = type;
    m_pick = pick;
    ButtonWithLabel* closeButton = nullptr;
    Node* panel = nullptr;
    if (!initWithLayout(
            type == RoleType::Aid ? "UI/StageChoose/AidChooseLayer.csb"
                                  : "UI/StageChoose/fightChooseLayer.csb",
            {bind("listView", m_list), bindOptional("leftHalfBg_Sprite0", panel),
             bind("returnBtn", m_confirmButton), bind("closeBtn", closeButton),
             onTap("returnBtn", [this] { confirm(); }), onTap("closeBtn", [this] { closeIfOnTop(); })}))
        return false;
    m_confirmButton->setBtnLabelString(localized("Confirm"));
    closeButton->setBtnLabelString(localized("close"));
    m_list->initList(stage, type, host, currentId, true, nullptr, jobs);
    m_list->setItemClickCallBack([this](int id, CharListItemNode* item) { onPicked(id, item); });
    swallowAllTouchEventEx([this, panel](Touch* touch) {
        if (panel &&
            !Rect({0, 0}, panel->getContentSize()).containsPoint(panel->convertTouchToNodeSpace(touch)))
            closeIfOnTop();
    });
    return true;
}

void StageRoleChooseListView::registerNeedToGuideNode() {
    GuideHelper& guide = *m_parentGuideHelper;
    guide.registerNodeToGuideMap(m_confirmButton, "guide_preCharConfirm", "preCharConfirm");
    guide.registerNodeToGuideMap(m_list->getFirstItem(), "guide_preCharList1", "preCharList1");
    guide.registerNodeToGuideMap(m_list->getSecondItem(), "guide_preCharList2", "preCharList2");
}

void StageRoleChooseListView::onPicked(int instanceId, CharListItemNode* item) {
    if (instanceId >= 0) {
        m_list->unequipAllItemNode();
        if (item) item->setIsChecked(true);
    }
    if (m_pick) m_pick(instanceId, item);
    finishGuideStep();
}

void StageRoleChooseListView::confirm() {
    if (!isOnTop()) return;
    closeWindow();
    GameRecord& record = *GameRecord::getInstance();
    if (!record.getIsCompletedByGuideId("guide_out_5")) record.setGuideStatus("guide_out_5", true);
    finishGuideStep();
    if (m_confirmCallback) m_confirmCallback();
}

}  // namespace Orvanta
