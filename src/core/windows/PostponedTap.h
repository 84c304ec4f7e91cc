#pragma once

#include <typeindex>

#include "engine/base/RefPtr.h"
#include "engine/events/Touch.h"

namespace Orvanta {

// The last tap that came while none counted. It is made once they do.
class PostponedTap {
public:
    void keep(Touch* touch);
    void drop() { m_touch = nullptr; }
    // Unless what it was meant for is no more in front. A finger that is still down goes on from there.
    void make();

private:
    RefPtr<Touch> m_touch;
    std::type_index m_place = typeid(void);
};

}  // namespace Orvanta
