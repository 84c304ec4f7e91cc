#include "testing/autoplay/FakeSettingUI.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool FakeSettingUI::init() {
    return NOT_BUILT_WINDOW("FakeSettingUI");
}

}  // namespace Orvanta
