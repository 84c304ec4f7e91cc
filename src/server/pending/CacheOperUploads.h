#pragma once

#include <deque>
#include <functional>
#include <string>
#include <vector>

#include "server/pending/OperInfo.h"

namespace Orvanta {

// Brings the changes that wait in `CacheWebserversData` to the server: one request after the other, so that
// each reply belongs to the first entry. One that fails stays in its place and goes before the next.
class CacheOperUploads {
public:
    // All that waits now; `done` hears of the success only.
    void add(const std::function<void(bool)>& done);
    // The first one, unless it is under way.
    void uploadCacheWebserversOperImp();
    // Calls back when all is sent or one has failed; what is left waits on the device again.
    void finish(const std::function<void()>& done);
    // Who finishes waits no longer for the server.
    void giveUp();
    // They belong to a player who leaves.
    void clear();

private:
    struct CacheOper {
        int number;
        std::vector<OperInfo> operations;
        std::string body;
        std::function<void(bool)> done;
    };

    // Not one that was dropped meanwhile.
    bool isUnderWay(int number) const { return m_isUploading && m_entries.front().number == number; }
    void onUploaded(int number, const std::string& body);
    void onFailed(int number);
    void putBack();

    std::deque<CacheOper> m_entries;
    bool m_isUploading = false;
    int m_lastNumber = 0;
    std::function<void()> m_onFinished;
};

}  // namespace Orvanta
