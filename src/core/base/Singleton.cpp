#include "core/base/Singleton.h"

namespace Orvanta {

std::recursive_mutex& singletonLock() {
    static auto* lock = new std::recursive_mutex;  // the preload thread may still run at the process's end
    return *lock;
}

}  // namespace Orvanta
