#pragma once

#include <string>

#include "engine/layout/LayoutReaderRegistry.h"
#include "engine/layout/NodeReader.h"

namespace Orvanta {

// A layout reader of which there is one object, made when a layout first needs it.
template <class Self>
class CustomReader : public NodeReader {
public:
    static NodeReader* getInstance() {
        static Self reader;
        return &reader;
    }

    // From now on it builds the elements of this class.
    static void _register(const std::string& className) {
        LayoutReaderRegistry::instance().add(className + "Reader", getInstance);
    }
};

}  // namespace Orvanta
