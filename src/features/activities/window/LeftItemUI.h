#pragma once

#include <functional>

#include "engine/ui/Widget.h"
#include "features/activities/activities/ActivityRef.h"

namespace Orvanta {

// An activity in the window's list: picture, name, time left and red dot.
class LeftItemUI : public Widget {
public:
    using Callback = std::function<void(const ActivityRef&)>;

    static LeftItemUI* create(const ActivityInfo* activity) { return createObject<LeftItemUI>(activity); }
    using Widget::init;
    bool init(const ActivityInfo* activity);

    void setCallback(Callback callback) { m_callback = std::move(callback); }
    void showSelect(bool isSelected) { m_selectionFrame->setVisible(isSelected); }
    const ActivityRef& getActivity() const { return m_activity; }

private:
    void listenForTaps();

    ActivityRef m_activity;
    Callback m_callback;
    Node* m_selectionFrame = nullptr;
};

}  // namespace Orvanta
