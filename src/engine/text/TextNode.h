#pragma once

#include <string>

#include "engine/base/Color.h"

namespace engine {

// What all text classes share, since layouts don't tell which of them a named text is.
class TextNode {
public:
    virtual ~TextNode() = default;
    virtual void setString(const std::string& text) = 0;
    virtual const std::string& getString() const = 0;
    virtual void setTextColor(const Color4B& color) = 0;
};

}  // namespace engine
