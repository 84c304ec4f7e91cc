#include "features/policy/PolicyLayerV3.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

PolicyLayerV3::PolicyLayerV3() {
    NOT_BUILT_WINDOW("PolicyLayerV3");
}

void PolicyLayerV3::showAsync(const std::function<void(PolicyLayerV3*)>& ready) {
    preLoadAsync([this, ready] { ready(this); });
}

void PolicyLayerV3::refreshWhenOpen() {
    NOT_BUILT("PolicyLayerV3::refreshWhenOpen");
}

}  // namespace Orvanta
