#pragma once

#include <string>

namespace Orvanta {

// Whether a reply holds a record at all.
bool isRecord(const std::string& body);
// Whatever brings it. What the server hasn't heard of yet stays.
void takeServerRecord(const std::string& record);
// Takes the server's whole record while the player stands still somewhere; false when the text is none.
// `showNewRecord` shows it.
bool takeRecordInPlay(const std::string& record);

}  // namespace Orvanta
