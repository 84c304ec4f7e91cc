#include "engine/base/Ref.h"

#include <cassert>

#include "engine/base/MainThread.h"
#include "engine/base/ReleasePool.h"

namespace engine {

Ref::~Ref() = default;

void Ref::retain() {
    assert(isMainThread());
    ++m_count;
}

void Ref::release() {
    assert(isMainThread());
    // The last reference stays counted in the destructor, so that a passing one there frees nothing twice.
    if (m_count == 1)
        delete this;
    else
        --m_count;
}

Ref* Ref::autorelease() {
    ReleasePool::instance().add(this);
    return this;
}

}  // namespace engine
