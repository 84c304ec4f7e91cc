#pragma once

#include <map>

#include "record/types/Mission.h"

namespace Orvanta {

// A mission only goes forward, whoever knows more.
void advance(Mission& mission, const Mission& other);

// By the part of a mission that an upload tells.
bool isAsFar(const Mission& mission, const Mission& other);

// What has changed since the upload waits on.
template <class Key, class Progress, class IsEqual>
void forgetDelivered(std::map<Key, Progress>& waiting, const std::map<Key, Progress>& delivered,
                     IsEqual isEqual) {
    std::erase_if(waiting, [&](const auto& entry) {
        const auto found = delivered.find(entry.first);
        return found != delivered.end() && isEqual(found->second, entry.second);
    });
}

}  // namespace Orvanta
