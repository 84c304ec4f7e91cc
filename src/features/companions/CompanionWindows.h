#pragma once

#include <initializer_list>
#include <string>

#include "core/widgets/ButtonBinding.h"

namespace engine {
class Sprite;
}  // namespace engine

namespace Orvanta {

// Steps that the windows of pets and artifacts share.

// In the place of all that the holder held. An empty name leaves it empty; null then, and for a missing file.
Sprite* replacePicture(Node& holder, const std::string& file);
// On the named armatures among the children.
void playEffect(Node& parent, std::initializer_list<const char*> armatures, const std::string& movement);
// Where gems and materials are won. The player stays when the server can't name its stages.
void goToTeamRaid(const std::string& from);

struct Price {
    const char* textKey;
    const char* icon;
    int amount;
    ButtonWithLabel::ColorType color = ButtonWithLabel::ColorType::gold;
};

ChildBinding pricedButton(const std::string& name, const Price& price, std::function<void()> action);

}  // namespace Orvanta
