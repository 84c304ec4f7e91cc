#pragma once

#include <string>

namespace Orvanta {

// A strip above the middle of the screen on which a text fades in and out. It is hidden meanwhile.
class NoticeBoard : public Node {
public:
    static NoticeBoard* create(float globalZOrder) { return createObject<NoticeBoard>(globalZOrder); }
    using Node::init;
    bool init(float globalZOrder);

    void show(const std::string& textKey, float seconds);
    // Afterwards it leaves its parent.
    void showOnce(const std::string& textKey, float seconds);

private:
    void showThen(const std::string& textKey, float seconds, Action* end);
};

}  // namespace Orvanta
