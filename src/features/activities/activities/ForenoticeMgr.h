#pragma once

#include <deque>

#include "core/base/Singleton.h"
#include "features/activities/activities/ForenoticeData.h"
#include "record/json/Json.h"

namespace Orvanta {

// The announcements that wait to be shown, in the server's order.
class ForenoticeMgr : public Singleton<ForenoticeMgr> {
public:
    void loadOnlineRecord(const JsonValue& record);
    // The next that holds; false while there is none, or its picture is on its way. Those that are yet to
    // begin wait for their time.
    bool fetch(ForenoticeData& next);

    // Starts the download that it needs.
    static bool checkPrepared(const ForenoticeData& notice);
    static bool checkValided(const ForenoticeData& notice);
    static bool checkIsActived(const ForenoticeData& notice);

private:
    std::deque<ForenoticeData> m_queue;
};

}  // namespace Orvanta
