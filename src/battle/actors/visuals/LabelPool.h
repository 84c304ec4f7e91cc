#pragma once

#include <string>
#include <vector>
#include "engine/base/RefPtr.h"

namespace engine {
class Label;
}

namespace Orvanta {

// Labels of one bitmap font that are used again and again.
class LabelPool {
public:
    explicit LabelPool(std::string font);
    ~LabelPool();

    // Makes a batch ahead, unless more than one is free.
    void fill();
    // Opaque, and without a parent.
    Label* get();
    // Takes it off the screen. One that isn't out is ignored.
    void putBack(Label* label);
    void reset();

    std::size_t getFreeCount() const { return m_free.size(); }

private:
    Label* createLabel() const;

    std::string m_font;
    std::vector<RefPtr<Label>> m_free;
    std::vector<RefPtr<Label>> m_inUse;
};

}  // namespace Orvanta
