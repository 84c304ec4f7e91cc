/*
 * Finds the parts of a chest on a given button once, in the constructors, then switches its glow
 * and movement by state.
 */
#include "core/widgets/RewardChest.h"

#include "core/layout/ChildBinder.h"
#include "engine/armature/Armature.h"
#include "engine/text/Label.h"

namespace Orvanta {

RewardChest::RewardChest(Node* button, int look) : m_button(button), m_look(look) {
    bindChildren(button, {bind("bg", m_highlight), bind("arm", m_chest), bind("score", m_caption)});
}

RewardChest::RewardChest(Node* button, int look, Node* glow)
    : m_button(button), m_look(look), m_highlight(glow) {
    bindChildren(button, {bind("arm", m_chest)});
}

void RewardChest::show(State state) {
    // In the order of State, whose value is the index: look 2 in the state full plays "Box2_Full".
    constexpr const char* kMovements[] = {"_Idel", "_Full", "_Open", "_OpenIdle"};
    m_highlight->setVisible(state == State::full);
    m_chest->getAnimation()->play("Box" + std::to_string(m_look) + kMovements[static_cast<int>(state)]);
    if (state == State::closed) m_chest->getAnimation()->stop();
}

void RewardChest::setCaption(const std::string& text) {
    // The constructor with a separate glow binds no caption, so the text is dropped there.
    if (m_caption) m_caption->setString(text);
}

}  // namespace Orvanta
