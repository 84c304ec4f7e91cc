#pragma once

#include <deque>
#include <functional>
#include <string>
#include <vector>

#include "record/types/OperInfo.h"

namespace Orvanta {

// Brings the changes that wait in `CacheWebserversData` to the server, one request after the other. One that
// fails stays in its place and goes before the next.
class CacheOperUploads {
public:
    // All that waits now; `done` hears of the success only.
    void add(const std::function<void(bool)>& done);
    // The first one, unless one is under way.
    void uploadCacheWebserversOperImp();
    // Calls back when all is sent or one has failed; what is left waits on the device again.
    void finish(const std::function<void()>& done);
    // Who finishes waits no longer for the server.
    void giveUp();

    // Another account's uploads are dropped.
    void logIn(const std::string& account);
    // Another server's, too. The player's own failed ones wait on the device again, to go with the login.
    void enter(const std::string& account, int serverId);

private:
    struct CacheOper {
        int number;
        std::vector<OperInfo> operations;
        std::function<void(bool)> done;
    };

    bool isUploading() const;
    void onUploaded(const CacheOper& sent, const std::string& body);
    void onFailed(int number);
    void forget(const CacheOper& delivered);
    void putBack();
    void clear();

    std::deque<CacheOper> m_entries;
    int m_lastNumber = 0;
    // 0 for none. Its entry may have been put back meanwhile.
    int m_numberUnderWay = 0;
    int m_generationUnderWay = 0;
    std::function<void()> m_onFinished;
    // Whose uploads they are.
    std::string m_account;
    int m_serverId = -1;
};

}  // namespace Orvanta
