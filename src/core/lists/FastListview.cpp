/*
 * Swaps a layout's list for one that can ask for further items. A request comes from
 * scrollToBottomEvent, once after a touch, or from update, after a pull past the end has bounced
 * back. Both ways end in refreshNextPage, and scrollToBottomEvent drops the mark that update waits
 * for.
 */
#include "core/lists/FastListview.h"

namespace Orvanta {

FastListview* FastListview::create(ListView* listView) {
    auto* list = listView ? createObject<FastListview>() : nullptr;
    if (!list) return nullptr;
    list->copyLook(*listView);
    if (Node* parent = listView->getParent()) {
        listView->removeFromParent();
        parent->addChild(list);
    }
    return list;
}

void FastListview::copyLook(const ListView& other) {
    setContentSize(other.getContentSize());
    setPosition(other.getPosition());
    setScale(other.getScaleX(), other.getScaleY());
    setRotationSkew(other.getRotationSkewX(), other.getRotationSkewY());
    setOpacity(other.getOpacity());
    setDirection(other.getDirection());
    setItemsMargin(other.getItemsMargin());
    setClippingEnabled(other.isClippingEnabled());
    setBounceEnabled(other.isBounceEnabled());
    setGravity(Gravity::center);
}

void FastListview::refreshNextPage() {
    // The callback may take the list out of its parent, so this reference keeps it alive until the
    // call returns.
    const RefPtr<FastListview> held(this);
    if (const RefreshCallback callback = m_refreshNextPageCallback)
        callback(this, getItemCount(), m_pageItemNum);
}

void FastListview::update(float dt) {
    ListView::update(dt);
    const bool isPastEnd = getInnerPosition().y > 0;
    // The pull is only noted here. The request goes out in a later frame, when the bounce is over,
    // and without a callback the mark stays set.
    if (isPastEnd && isBouncingBack()) m_isPendingRefresh = true;
    if (!m_isPendingRefresh || isBouncingBack() || !m_refreshNextPageCallback) return;
    m_isPendingRefresh = false;
    refreshNextPage();
}

bool FastListview::onTouchBegan(Touch* touch, Event* event) {
    m_isTouched = true;
    return ListView::onTouchBegan(touch, event);
}

void FastListview::scrollToBottomEvent() {
    ListView::scrollToBottomEvent();
    m_isPendingRefresh = false;
    if (!m_isTouched) return;
    m_isTouched = false;
    refreshNextPage();
}

}  // namespace Orvanta
