/*
 * Stacks a mark over a background and shows the mark only while the box is selected. A tap flips
 * the state through setSelected and then calls the handler, which setSelected itself never does.
 */
#include "engine/ui/CheckBox.h"

#include "engine/ui/WidgetPicture.h"

namespace engine {

CheckBox* CheckBox::create(const std::string& background, const std::string& mark) {
    return createObject<CheckBox>(background, mark);
}

CheckBox::CheckBox() : m_background(addPicture()), m_mark(addPicture()) {
    m_mark->setVisible(false);
    setTouchEnabled(true);
}

bool CheckBox::init(const std::string& background, const std::string& mark) {
    if (!Widget::init()) return false;
    loadTextures(background, mark);
    return true;
}

void CheckBox::loadTextures(const std::string& background, const std::string& mark) {
    m_background->load(background);
    m_mark->load(mark);
    // A box without a background takes its size from the mark, or it would have none.
    followPicture(m_background->isEmpty() ? *m_mark : *m_background);
}

void CheckBox::setSelected(bool selected) {
    m_selected = selected;
    m_mark->setVisible(selected);
}

void CheckBox::onTapped() {
    setSelected(!m_selected);
    // Calls a copy, so a handler may replace m_handler while it runs.
    if (const Handler handler = m_handler)
        handler(this, m_selected ? EventType::selected : EventType::unselected);
}

void CheckBox::fitPictures() {
    m_background->fill(getContentSize());
    m_mark->fill(getContentSize());
}

}  // namespace engine
