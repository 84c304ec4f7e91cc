#pragma once

#include <utility>

namespace engine {

// Root of every counted object. The count is 1 after `new`; it changes on the main thread only.
class Ref {
public:
    // Slow motion of one object: armatures and particle systems multiply their own dt by it.
    virtual void setUpdateTimeScale(float scale) { m_updateTimeScale = scale; }
    virtual ~Ref();

    Ref(const Ref&) = delete;
    Ref& operator=(const Ref&) = delete;

    void retain();
    void release();
    // Gives one reference to the release pool, which is emptied at the end of the turn.
    Ref* autorelease();

    unsigned getReferenceCount() const { return m_count; }
    float getUpdateTimeScale() const { return m_updateTimeScale; }

protected:
    Ref() = default;

private:
    unsigned m_count = 1;
    float m_updateTimeScale = 1.0f;
};

// For a new object that nobody keeps yet.
template <class T>
T* autoreleased(T* object) {
    object->autorelease();
    return object;
}

// The body of a static `create`: constructs, calls `init(...)` and autoreleases; null when `init` fails.
template <class T, class... Arguments>
T* createObject(Arguments&&... arguments) {
    T* object = new T();
    if (!object->init(std::forward<Arguments>(arguments)...)) {
        object->release();
        return nullptr;
    }
    return autoreleased(object);
}

}  // namespace engine
