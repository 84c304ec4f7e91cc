#pragma once

#include "core/base/Singleton.h"
#include "core/lists/IListHelper.h"

namespace Orvanta {

// Steps all list fillers, once a frame.
class ListHelperManager : public Singleton<ListHelperManager> {
public:
    // Kept until it has ended.
    void addHelper(IListHelper* helper) { m_helpers.pushBack(helper); }
    // At most one ended filler leaves in a frame; those after it wait for the next one.
    void update(float dt);

private:
    RefVector<IListHelper> m_helpers;
};

}  // namespace Orvanta
