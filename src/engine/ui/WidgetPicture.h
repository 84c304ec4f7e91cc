#pragma once

#include <string>

#include "engine/render/NinePatchSprite.h"

namespace engine {

// A picture inside a widget, stretched to whatever size it is given.
class WidgetPicture : public NinePatchSprite {
public:
    // A file, or the frame of a loaded sheet. Empty: no picture; missing: none, and a log line.
    void load(const std::string& name);
    void show(SpriteFrame* frame);
    bool isEmpty() const { return !m_whole; }
    // Of the whole picture, unstretched.
    Size getPictureSize() const { return m_whole ? m_whole->getRect().size : Size(); }

    // The borders outside this middle keep their size; an empty one stretches the whole picture.
    void setMiddle(const Rect& middle);
    // Fills the area's left share only, from 0 to 1, with the same share of the picture.
    void fill(const Size& area, float share = 1);

private:
    void showPart(float share);

    RefPtr<SpriteFrame> m_whole;
    Rect m_middle;
    float m_share = 1;
};

}  // namespace engine
