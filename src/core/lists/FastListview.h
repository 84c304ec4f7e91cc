#pragma once

#include <functional>

#include "engine/ui/ListView.h"

namespace Orvanta {

// A list that asks its owner for the next page of items when the player reaches its end.
class FastListview : public ListView {
public:
    using RefreshCallback = std::function<void(FastListview* list, int itemCount, int pageItemNum)>;

    // Takes the place of a layout's list, but not its items. Null without one.
    static FastListview* create(ListView* listView);

    void setRefreshNextPageCallback(RefreshCallback callback) {
        m_refreshNextPageCallback = std::move(callback);
    }
    // Owners call it once for the first page.
    void refreshNextPage();
    virtual void setPageItemNum(int count) { m_pageItemNum = count; }

    void update(float dt) override;
    bool onTouchBegan(Touch* touch, Event* event) override;
    void scrollToBottomEvent() override;

private:
    void copyLook(const ListView& other);

    RefreshCallback m_refreshNextPageCallback;
    int m_pageItemNum = 4;
    bool m_isPendingRefresh = false;  // pulled past the end, and not back yet
    bool m_isTouched = false;         // since the last request
};

}  // namespace Orvanta
