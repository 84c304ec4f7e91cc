#include "server/CacheWebserversData.h"

namespace Orvanta {

void CacheWebserversData::setOper(const std::string&, const std::string&, bool) {
    NOT_BUILT("CacheWebserversData::setOper");
}

}  // namespace Orvanta
