#pragma once

#include <concepts>

#include "server/pending/CacheWebserversData.h"

namespace Orvanta {

// For answers that change what waits: during the next login all that is somebody else's already.
template <class Handler>
auto ofThisLogin(const Handler& handle) {
    return [ handle, session = CacheWebserversData::getInstance()->getSession() ](
        const auto&... answer) requires std::invocable<const Handler&, decltype(answer)...> {
        if (session == CacheWebserversData::getInstance()->getSession()) handle(answer...);
    };
}

}  // namespace Orvanta
