#pragma once

#include <string>
#include <vector>

#include "core/Singleton.h"
#include "server/OperInfo.h"

namespace Orvanta {

// The steps of the tutorial.
inline constexpr char OPTYPE_GUIDE_MAP[] = "guideMap";
// The functions of the town that are open.
inline constexpr char OPTYPE_UNLOCK_MAP[] = "unlockMap";

// Changes that go to the server with the next upload.
class CacheWebserversData : public Singleton<CacheWebserversData> {
public:
    void insertOper(const std::string& kind, const std::string& body, bool save);
    // Takes the place of a waiting one of its kind.
    void setOper(const std::string& kind, const std::string& body, bool save);

    // Oldest first.
    std::vector<OperInfo> m_operList;
};

}  // namespace Orvanta
