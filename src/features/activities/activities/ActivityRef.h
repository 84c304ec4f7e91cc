#pragma once

#include <string>

#include "record/types/ActivityInfo.h"

namespace Orvanta {

// How a window keeps an activity: by its id, since replies replace it and an ended one is erased. One that is
// gone reads as an activity without steps.
class ActivityRef {
public:
    ActivityRef(const ActivityInfo* activity = nullptr) : m_id(activity ? activity->basic.id : "") {}

    const std::string& id() const { return m_id; }
    // Null when it is gone.
    ActivityInfo* find() const;
    const ActivityInfo& operator*() const;
    const ActivityInfo* operator->() const { return &**this; }

    int stepCount() const { return static_cast<int>((*this)->extras.size()); }
    bool hasStep(int index) const { return index >= 0 && index < stepCount(); }
    // A missing one has ended and has no rewards. Good until the next reply.
    const ActivityExtraInfo& step(int index) const;

private:
    std::string m_id;
};

}  // namespace Orvanta
