/*
 * Holds the one sharing object and brings its results to the main thread. `share` keeps the
 * handler, and `onShareResult` calls it and then tells the observers through `ShareMgr`.
 */
#include "app/platform/services/IShare.h"

#include "app/platform/services/ShareMgr.h"
#include "engine/director/Director.h"
#include "engine/director/Scheduler.h"

namespace Orvanta {
namespace {

std::unique_ptr<IShare> s_instance;

}  // namespace

IShare* IShare::getInstance() {
    // Without an installed subclass, also after `destroy`, the plain one is made on demand.
    if (!s_instance) s_instance = std::make_unique<IShare>();
    return s_instance.get();
}

void IShare::setInstance(std::unique_ptr<IShare> instance) {
    s_instance = std::move(instance);
}

void IShare::share(const std::map<std::string, std::string>&, const Done& done) {
    m_done = done;
    // Reports success at once, though nothing is shared.
    onShareResult(RetCode::success, "");
}

void IShare::onShareResult(RetCode code, const std::string& message) {
    Director::instance().scheduler().runOnMainThread([code = static_cast<int>(code), message] {
        // Looked up inside the task, because the instance may be gone before it runs.
        if (!s_instance) return;
        if (const Done done = s_instance->m_done) done(code, message.c_str());
        s_instance->notifyObservers(code);
    });
}

void IShare::notifyObservers(int code) {
    ShareMgr::getInstance()->notifyObservers(code);
}

}  // namespace Orvanta
