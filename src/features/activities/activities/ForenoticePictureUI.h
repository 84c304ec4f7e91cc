#pragma once

#include <functional>

#include "core/windows/ModuleUI.h"

namespace Orvanta {

struct ForenoticeData;

// An announcement that is one picture.
class ForenoticePictureUI : public ModuleUI {
public:
    static ForenoticePictureUI* create() { return createObject<ForenoticePictureUI>(); }
    bool init() override;
    void refresh(const ForenoticeData& notice);

    // After the window has closed.
    std::function<void()> m_continueCallback;
};

}  // namespace Orvanta
