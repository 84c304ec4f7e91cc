#include "town/hub/ButtonRig.h"

#include "battle/world/guide/GuideHelper.h"
#include "core/audio/audio_utils.h"
#include "core/layout/ChildBinder.h"
#include "engine/ui/Widget.h"
#include "town/navigation/UnlockNoticeLayer.h"
#include "town/notices/NoticeManager.h"

namespace Orvanta {

void ButtonRig::wire(const std::vector<Row>& rows) {
    const ChildBinder children(&m_root);
    for (const Row& row : rows) {
        Widget* button =
            row.isOptional ? children.optional<Widget*>(row.path) : children.g<Widget*>(row.path);
        if (!button) continue;
        if (row.dot) NoticeManager::getInstance()->registerNode(row.dot, button, row.dotAnchor);
        for (const GuideMark& mark : row.guides)
            m_guide.registerNodeToGuideMap(button, mark.guideId, mark.widgetId);
        button->addTouchEventListener([this, row](Ref*, Widget::TouchEventType type) {
            if (!m_isEnabled()) return;
            if (row.clicks) playClickSound(type);
            if (type == Widget::TouchEventType::ended) press(row);
        });
    }
}

void ButtonRig::press(const Row& row) {
    if (row.function && !UnlockNoticeLayer::admits(*row.function)) return;
    if (row.lockMilliseconds > 0 && !m_lock.Lock(row.lockMilliseconds)) return;
    if (row.action) row.action();
    if (row.endsGuideStep && !row.guides.empty()) m_guide.finishGuideStep();
}

}  // namespace Orvanta
