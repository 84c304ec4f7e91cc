#pragma once

#include "battle/world/guide/GuideHelper.h"
#include "core/base/Singleton.h"
#include "core/windows/ModuleUI.h"
#include "features/items/IUIGeneral.h"
#include "features/items/pack/PackItem.h"

namespace Orvanta {

class ItemInfoItem;

// A list of equipment or items beside another window, to pick from. It is kept; what an opener has set (the
// list's callbacks, the close callback, the owner) ends with its visit.
class PackLayer : public ModuleUI, public IUIGeneral, public Singleton<PackLayer>, public GuideHelper {
public:
    PackLayer();
    bool init() override;
    void onEnter() override;
    void onExit() override;
    void onReShow() override { tellWhetherOnTop(true); }
    void onPushBack() override { tellWhetherOnTop(false); }

    // With the flag the panel stands at the right edge, and comes from there.
    void setPackItemsWithPackListByType(ItemType type, const std::string& filter, PackDataSortType sortType,
                                        bool slidesRight);
    void setIsPackRight(bool isRight);
    // A tap on a row shows its details again.
    void resetItemClickedCallback();
    void setTouchEnabled(bool isEnabled);
    void registerNeedToGuideNode() override;

    PackItem* getPackItem() const { return m_packItem; }
    ItemScrollView* getItemScrollView() const { return m_packItem->getItemScrollView(); }

    // After the close button has closed it.
    std::function<void()> m_closeCallback;
    // Whenever another window covers it or has gone again, and when its visit ends.
    std::function<void(bool isOnTop)> m_onTopCallback;
    IUIGeneral* m_ownerUI = nullptr;

private:
    void onRowTapped(PackListItemNode* row, ItemBoxWithText* box, ItemBoxTouchEventType event);
    void onBackBtnClicked();
    void tellWhetherOnTop(bool isOnTop) const;
    void endVisit();

    PackItem* m_packItem = nullptr;
    ItemInfoItem* m_details = nullptr;
    Node* m_swallowRegion = nullptr;
    // As the layout has them.
    Vec2 m_panelPosition;
    Vec2 m_regionPosition;
    Vec2 m_detailsPosition;
    Vec2 m_slideOffset;
    bool m_hasShownDetails = false;
    bool m_isVisited = false;
};

}  // namespace Orvanta
