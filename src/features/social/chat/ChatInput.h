#pragma once

#include <string>

#include "core/layout/ChildBinder.h"

namespace engine {
class TextField;
}

namespace Orvanta {

// Keeps a layout's field in a member and makes it fit for what other players will read. 0: any length.
ChildBinding bindTypingField(const std::string& name, TextField*& member, const std::string& hintKey,
                             int mostCharacters = 0);

// Whether its text can go to the chat now; if not, the player is told why.
bool checkTypedLine(TextField& field);

}  // namespace Orvanta
