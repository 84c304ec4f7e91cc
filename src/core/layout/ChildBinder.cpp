#include "core/layout/ChildBinder.h"

#include "core/audio/audio_utils.h"
#include "core/base/Logging.h"
#include "core/widgets/ButtonWithLabel.h"

namespace Orvanta {
namespace {

bool listenTo(const ChildBinder& children, const std::string& name, const Widget::TouchHandler& listener) {
    if (auto* button = children.g<ButtonWithLabel*>(name)) {
        button->addTouchEventListener(listener);
        return true;
    }
    auto* widget = children.g<Widget*>(name);
    if (widget) widget->addTouchEventListener(listener);
    return widget;
}

ChildBinding listening(const std::string& name, Widget::TouchHandler listener) {
    return [name, listener = std::move(listener)](const ChildBinder& children) {
        if (!listenTo(children, name, listener)) LogError("onTap: nothing to press", name.c_str());
    };
}

}  // namespace

Node* ChildBinder::find(const std::string& name) const {
    Node* node = m_root;
    for (std::size_t start = 0; node && start <= name.size();) {
        const std::size_t end = std::min(name.find('/', start), name.size());
        node = node->getChildByName(name.substr(start, end - start));
        start = end + 1;
    }
    return node;
}

ChildBinding onTap(const std::string& name, std::function<void()> action) {
    return listening(name, [action = std::move(action)](Ref*, Widget::TouchEventType type) {
        if (type == Widget::TouchEventType::ended) action();
    });
}

ChildBinding onClick(const std::string& name, std::function<void()> action) {
    return listening(name, [action = std::move(action)](Ref*, Widget::TouchEventType type) {
        playClickSound(type);
        if (type == Widget::TouchEventType::ended) action();
    });
}

void bindChildren(Node* root, const std::vector<ChildBinding>& bindings) {
    const ChildBinder children(root);
    for (const ChildBinding& binding : bindings) binding(children);
}

}  // namespace Orvanta
