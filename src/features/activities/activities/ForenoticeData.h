#pragma once

#include <string>

namespace Orvanta {

inline constexpr char FORENOTICE_TYPE_PICTURE[] = "picture";

// One announcement: a picture, or a card that leads somewhere.
struct ForenoticeData {
    std::string type;
    // Where the card's button leads.
    std::string Nav;
    std::string startTime;
    std::string endTime;
    // The picture: a file, or an address.
    std::string UI;
    // The card's title picture, text and rewards.
    std::string Title;
    std::string desc;
    std::string reward;

    bool isPicture() const { return type == FORENOTICE_TYPE_PICTURE; }
    bool needsDownload() const { return isPicture() && UI.find(':') != std::string::npos; }
};

}  // namespace Orvanta
