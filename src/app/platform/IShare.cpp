/*
 * Owns the one sharing object: setInstance replaces it, and getInstance creates the default when
 * there is none.
 */
#include "app/platform/IShare.h"

namespace Orvanta {

namespace {

std::unique_ptr<IShare> s_instance;

}  // namespace

IShare* IShare::getInstance() {
    if (!s_instance) s_instance = std::make_unique<IShare>();
    return s_instance.get();
}

void IShare::setInstance(std::unique_ptr<IShare> instance) {
    // The former object is destroyed here, so earlier pointers to it end.
    s_instance = std::move(instance);
}

void IShare::share(const std::map<std::string, std::string>&, const std::function<void(int, const char*)>&) {
    NOT_BUILT("IShare::share");
}

}  // namespace Orvanta
