#pragma once

namespace engine {
class Button;
class ListView;
}  // namespace engine

namespace Orvanta {

// Pages a list of equal items by two arrows, and lets it come to rest on a whole item after a drag.
struct ArrowListModel {
    // The arrows are left and right, or up and down; a list may do without them. Takes the list's touch
    // listener. The model need not outlive the call.
    void bind_relation(ListView* list, Button* first, Button* second, bool vertical);
    void refresh_arrows() { bind_relation(m_list, m_first, m_second, m_isVertical); }

    ListView* m_list = nullptr;
    Button* m_first = nullptr;
    Button* m_second = nullptr;
    bool m_isVertical = false;
};

}  // namespace Orvanta
