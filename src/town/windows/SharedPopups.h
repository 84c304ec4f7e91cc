#pragma once

#include <string>

#include "engine/ui/Widget.h"

namespace Orvanta {

class ModuleUI;

// Puts the children side by side, without gaps, around the node's origin.
void applyHorizontalLayout(Node* node);

// One picture over the windows; any tap closes it.
ModuleUI* showImageUI(const std::string& file);
// Opens a window made by `createDummy` over the others. Null passes.
ModuleUI* showPopup(ModuleUI* window);

// Rows for the lists that tell where an item can be had.
Widget* createReverseForgeListItem(const Widget::ClickHandler& onClick);
Widget* createReverseEntHandbookListItem(const Widget::ClickHandler& onClick);
Widget* createReverseZBGListItem(const Widget::ClickHandler& onClick);

// Opens the phone's mail app with a draft to the game's makers.
void composeFeedbackMail();

}  // namespace Orvanta
