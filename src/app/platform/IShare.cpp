#include "app/platform/IShare.h"

namespace Orvanta {

IShare* IShare::getInstance() {
    static IShare instance;
    return &instance;
}

void IShare::share(const std::map<std::string, std::string>&, const std::function<void(int, const char*)>&) {
    NOT_BUILT("IShare::share");
}

}  // namespace Orvanta
