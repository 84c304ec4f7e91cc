#pragma once

namespace Orvanta {

class MainSceneNew;

// What developers try out from a keyboard in the older menu.
void listenToDeveloperKeys(MainSceneNew& menu);

}  // namespace Orvanta
