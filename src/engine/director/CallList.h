#pragma once

#include <algorithm>
#include <cstddef>
#include <vector>

#include "engine/director/ScheduledCall.h"

namespace engine {

// Calls in their order. What is added joins at the start of the next turn, so callbacks may add and remove
// freely while the list runs.
template <class Call>
class CallList {
public:
    void add(Call call) { m_added.push_back(std::move(call)); }

    // Puts what was added behind all that `isBefore` it or is its equal.
    template <class IsBefore>
    void beginTurn(IsBefore isBefore) {
        std::erase_if(m_calls, [](const Call& call) { return call.removed; });
        std::vector<Call> added;
        added.swap(m_added);
        for (Call& call : added)
            if (!call.removed)
                m_calls.insert(std::upper_bound(m_calls.begin(), m_calls.end(), call, isBefore),
                               std::move(call));
    }

    template <class Visit>
    void forEachRunning(Visit visit) {
        for (Call& call : m_calls)
            if (!call.removed && !call.paused) visit(call);
    }

    // Also those that have not joined yet. The visitor may end calls, whose functions may add others.
    template <class Visit>
    void forEachOf(const CallTarget& target, Visit visit) {
        for (std::vector<Call>* calls : {&m_calls, &m_added})
            for (std::size_t i = 0; i < calls->size(); ++i)
                if ((*calls)[i].belongsTo(target)) visit((*calls)[i]);
    }

    void removeAll() {
        for (std::vector<Call>* calls : {&m_calls, &m_added})
            for (std::size_t i = 0; i < calls->size(); ++i)
                if (!(*calls)[i].removed) (*calls)[i].remove();
    }

private:
    std::vector<Call> m_calls;
    std::vector<Call> m_added;
};

}  // namespace engine
