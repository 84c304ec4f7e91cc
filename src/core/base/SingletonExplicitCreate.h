#pragma once

namespace Orvanta {

// One T at a time, created and deleted by its owner; null between two of them.
template <class T>
class SingletonExplicitCreate {
public:
    SingletonExplicitCreate() { ms_singleton = static_cast<T*>(this); }
    virtual ~SingletonExplicitCreate() { ms_singleton = nullptr; }

    SingletonExplicitCreate(const SingletonExplicitCreate&) = delete;
    SingletonExplicitCreate& operator=(const SingletonExplicitCreate&) = delete;

    static T* getInstance() { return ms_singleton; }

protected:
    static inline T* ms_singleton = nullptr;
};

}  // namespace Orvanta
