/*
 * Declares a box with two states that keeps a background, a mark and one handler. Code that sets
 * the state stays silent, while a tap reports it, so a handler may call setSelected without being
 * called again.
 */
#pragma once

#include <functional>
#include <string>

#include "engine/ui/PictureWidget.h"

namespace engine {

// A tap flips it and then reports the new state.
class CheckBox : public PictureWidget {
public:
    enum class EventType { selected = 0, unselected = 1 };
    using Handler = std::function<void(Ref* sender, EventType type)>;

    static CheckBox* create(const std::string& background = "", const std::string& mark = "");
    CheckBox();
    using Widget::init;
    bool init(const std::string& background, const std::string& mark);

    void loadTextures(const std::string& background, const std::string& mark);
    // Reports nothing.
    void setSelected(bool selected);
    bool isSelected() const { return m_selected; }
    // Replaces the former handler; an empty one turns reports off.
    void addEventListener(Handler handler) { m_handler = std::move(handler); }

protected:
    void onTapped() override;
    void fitPictures() override;

private:
    Handler m_handler;
    WidgetPicture* m_background;
    // Its visibility follows m_selected, so both change together in setSelected.
    WidgetPicture* m_mark;
    bool m_selected = false;
};

}  // namespace engine
