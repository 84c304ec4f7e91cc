#pragma once

#include <functional>

#include "core/layout/OVUIProtocol.h"

namespace engine {
class TextNode;
}  // namespace engine

namespace Orvanta {

// A number that four buttons set within a range.
class SoulSetNumNode : public Node, public OVUIProtocol {
public:
    static SoulSetNumNode* create() { return createObject<SoulSetNumNode>(); }

    void initAfterCSBLoaded() override;

    // Where the bounds cross, the maximum wins.
    void setValue(int value);
    void setRange(int minimum, int maximum);
    int getValue() const { return m_value; }
    int getMinValue() const { return m_minimum; }
    int getMaxValue() const { return m_maximum; }

    // Only when the value has become another.
    std::function<void()> m_changedCallback;

private:
    int m_value = 0;
    int m_minimum = 0;
    int m_maximum = 100;
    TextNode* m_label = nullptr;
};

}  // namespace Orvanta
