#pragma once

#include <functional>
#include <map>

namespace Orvanta {

// What has changed since the upload waits on.
template <class Key, class Progress, class IsEqual>
void forgetDelivered(std::map<Key, Progress>& waiting, const std::map<Key, Progress>& delivered,
                     IsEqual isEqual) {
    std::erase_if(waiting, [&](const auto& entry) {
        const auto found = delivered.find(entry.first);
        return found != delivered.end() && std::invoke(isEqual, found->second, entry.second);
    });
}

}  // namespace Orvanta
