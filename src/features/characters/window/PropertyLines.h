#pragma once

#include <string>

namespace Orvanta {

class CharacterData;

// Rich labels that each show a caption and a value.
struct PropertyLines {
    void show(const std::string& label, const std::string& captionKey, const std::string& value) const;
    // As the server has told them, in "atk-richlabel", "def-richlabel", "hp-richlabel" and "skill-richlabel".
    void showProperties(const CharacterData& character) const;

    Node& parent;
    const char* separator;
};

}  // namespace Orvanta
