#include "town/hub/callInTown.h"

#include "core/base/CallLater.h"
#include "core/windows/ModuleUI.h"
#include "town/hub/MainTownScene.h"

namespace Orvanta {
namespace {

void tryToCall(const std::function<void()>& call, int triesLeft) {
    constexpr float kPause = 0.1f;
    if (MainTownScene::getHost() && ModuleUI::s_parentLayer == MainTownScene::getHost()) return call();
    if (triesLeft > 0) callLater(kPause, [=] { tryToCall(call, triesLeft - 1); });
}

}  // namespace

void callInTown(const std::function<void()>& call) {
    constexpr int kTries = 100;
    tryToCall(call, kTries);
}

}  // namespace Orvanta
