#pragma once

namespace engine {

// What `NOT_BUILT` answers: a harmless value of any kind.
class NotBuilt {
public:
    // Logs the name once.
    explicit NotBuilt(const char* name);

    template <class T>
    operator T() const {
        return T();
    }
};

}  // namespace engine

// The body of an operation that the game calls already but that is not built yet.
#define NOT_BUILT(name) ::engine::NotBuilt(name)
