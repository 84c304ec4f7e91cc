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
    assert(m_count > 0);
    if (--m_count == 0) delete this;
}

Ref* Ref::autorelease() {
    ReleasePool::instance().add(this);
    return this;
}

}  // namespace engine
