#include "core/layout/ChildBinder.h"

#include "core/audio/audio_utils.h"
#include "core/labels/OrvantaRichLabel.h"
#include "core/labels/TTFLabelHelper.h"
#include "core/labels/breakUnreadable.h"
#include "core/layout/StandIns.h"
#include "core/widgets/ButtonWithLabel.h"
#include "engine/base/Missing.h"
#include "engine/render/Sprite.h"
#include "engine/text/TextNode.h"

namespace Orvanta {
namespace {

ChildBinding listening(const std::string& name, Widget::TouchHandler listener) {
    return [name, listener = std::move(listener)](const ChildBinder& children) {
        // The first lookup reports nothing, so a plain widget is not taken for a missing button.
        // Only when neither is there does `g` report.
        if (auto* button = children.optional<ButtonWithLabel*>(name))
            button->addTouchEventListener(listener);
        else if (auto* widget = children.g<Widget*>(name))
            widget->addTouchEventListener(listener);
    };
}

// Within the area that the layout gives it, as a plain label does by itself.
void showRichText(OrvantaRichLabel& label, const std::string& text) {
    // Without a width there is nothing to shrink to, and the text is set as it is.
    const float width = label.getAreaSize().x;
    if (width > 0)
        TTFLabelHelper::setShrinkString(&label, text, width);
    else
        label.setString(text);
}

// Into its area, too.
void showFittingText(Label& label, const std::string& text) {
    label.setString(text);
    breakUnreadable(label, text, label.getScale());
}

}  // namespace

Node* ChildBinder::createTextStandIn() {
    return createObject<Label>();
}

void ChildBinder::finish(Node* child) {
    // Runs at each lookup, so the flag keeps a widget from being set up twice. An override of
    // `initAfterCSBLoaded` must call the base, which sets the flag. A null child is passed over.
    auto* widget = dynamic_cast<OVUIProtocol*>(child);
    if (widget && !widget->m_isCsbInited) widget->initAfterCSBLoaded();
}

Node* ChildBinder::findStandIn(const std::string& key) const {
    const auto* standIns = m_root->getChild<StandIns>(StandIns::kName);
    return standIns ? standIns->getChildByName(key) : nullptr;
}

Node* ChildBinder::addStandIn(const std::string& key, Node* standIn) const {
    auto* standIns = m_root->getChild<StandIns>(StandIns::kName);
    if (!standIns) {
        standIns = StandIns::create();
        m_root->addChild(standIns, 0, StandIns::kName);
    }
    // The key may hold a slash, as in a path, but `findStandIn` asks for it whole and does not
    // split it as `find` does.
    standIns->addChild(standIn, 0, key);
    finish(standIn);
    return standIn;
}

Node* ChildBinder::find(const std::string& name) const {
    // "a/b" gives "a" from 0 to 1, then "b" from 2 to 3, and start 4 ends the loop. A step that is
    // not found ends it with null.
    Node* node = m_root;
    for (std::size_t start = 0; node && start <= name.size();) {
        const std::size_t end = std::min(name.find('/', start), name.size());
        node = node->getChildByName(name.substr(start, end - start));
        start = end + 1;
    }
    return node;
}

void ChildBinder::reportAbsent(const std::string& name) const {
    if (StandIns::hold(m_root)) return;
    const Node* child = find(name);
    reportMissing("The layout node \"" + m_root->getName() + "\" has " +
                  (child ? "another class for " : "no child ") + name);
}

ChildBinding showText(const std::string& name, std::string text) {
    return [name, text = std::move(text)](const ChildBinder& children) {
        // Only the last lookup reports, so a label of either earlier class causes no report.
        if (auto* rich = children.optional<OrvantaRichLabel*>(name))
            showRichText(*rich, text);
        else if (auto* fitting = children.optional<Label*>(name))
            showFittingText(*fitting, text);
        else if (auto* label = children.g<TextNode*>(name))
            label->setString(text);
    };
}

ChildBinding showPicture(const std::string& name, std::string file) {
    return [name, file = std::move(file)](const ChildBinder& children) {
        // Looked up even when the file is empty, so a missing sprite is still reported. An empty
        // file leaves the picture as it was.
        auto* sprite = children.g<Sprite*>(name);
        if (sprite && !file.empty()) sprite->setPicture(file);
    };
}

ChildBinding onTap(const std::string& name, std::function<void()> action) {
    return listening(name, [action = std::move(action)](Ref*, Widget::TouchEventType type) {
        if (type == Widget::TouchEventType::ended) action();
    });
}

ChildBinding onClick(const std::string& name, std::function<void()> action) {
    return listening(name, [action = std::move(action)](Ref*, Widget::TouchEventType type) {
        // Gets each touch event, not just the end, and comes before the action.
        playClickSound(type);
        if (type == Widget::TouchEventType::ended) action();
    });
}

void bindChildren(Node* root, const std::vector<ChildBinding>& bindings) {
    const ChildBinder children(root);
    for (const ChildBinding& binding : bindings) binding(children);
}

}  // namespace Orvanta
