#pragma once

#include <string>

#include "engine/layout/LayoutLoader.h"

namespace Orvanta {

// A widget from a layout file of its own, ready for use. Null when the file's top element is no T.
template <class T>
T* createFromLayout(const std::string& file) {
    T* widget = dynamic_cast<T*>(layout_loader::load(file));
    if (widget) widget->initAfterCSBLoaded();
    return widget;
}

}  // namespace Orvanta
