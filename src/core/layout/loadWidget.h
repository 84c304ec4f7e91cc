#pragma once

#include <string>

#include "engine/layout/LayoutLoader.h"

namespace Orvanta {

// A widget that is the root of its own layout file, finished; null when the file has no such root.
template <class T>
T* loadWidget(const std::string& file) {
    T* widget = dynamic_cast<T*>(layout_loader::load(file));
    if (widget) widget->initAfterCSBLoaded();
    return widget;
}

}  // namespace Orvanta
