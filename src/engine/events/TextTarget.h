#pragma once

#include <string>

namespace engine {

// What the keyboard writes to: an attached text field.
class TextTarget {
public:
    virtual ~TextTarget() = default;
    virtual void insertText(const std::string& utf8) = 0;
    virtual void deleteBackward() = 0;
    // Return or the back key: the player has finished.
    virtual void finishText() = 0;
};

}  // namespace engine
