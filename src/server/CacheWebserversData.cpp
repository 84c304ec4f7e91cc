#include "server/CacheWebserversData.h"

namespace Orvanta {

void CacheWebserversData::insertOper(const std::string&, const std::string&, bool) {
    NOT_BUILT("CacheWebserversData::insertOper");
}

void CacheWebserversData::setOper(const std::string&, const std::string&, bool) {
    NOT_BUILT("CacheWebserversData::setOper");
}

}  // namespace Orvanta
