#pragma once

#include <string>

namespace Orvanta {

class ModuleUI;

// Gives a window that is not built yet its name to show; a tap closes it. Always true.
bool fillUnbuiltWindow(ModuleUI& window, const char* name);
// Such a window in the place of a scene.
void showUnbuiltScene(const char* name);

// The bodies of a window's `init` or constructor, and of a scene's `jumpToThisScene`, until they are built.
#define NOT_BUILT_WINDOW(name) fillUnbuiltWindow(*this, name)
#define NOT_BUILT_SCENE(name) showUnbuiltScene(name)

}  // namespace Orvanta
