#include "engine/base/ReleasePool.h"

#include "engine/base/Ref.h"

namespace engine {

ReleasePool& ReleasePool::instance() {
    static auto* pool = new ReleasePool;  // outlives every static object that may release
    return *pool;
}

void ReleasePool::drain() {
    while (!m_objects.empty()) {
        m_releasing.clear();
        m_releasing.swap(m_objects);
        for (Ref* object : m_releasing) object->release();
    }
}

}  // namespace engine
