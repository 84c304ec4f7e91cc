#include "features/characters/window/CharInfoLayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

CharInfoLayer::CharInfoLayer() {
    NOT_BUILT_WINDOW("CharInfoLayer");
}

void CharInfoLayer::showAsync(const std::function<void(CharInfoLayer*)>& ready) {
    preLoadAsync([this, ready] { ready(this); });
}

}  // namespace Orvanta
