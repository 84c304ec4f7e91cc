#pragma once

#include <functional>
#include <string>

namespace Orvanta {

// Whether a reply holds a record at all.
bool isRecord(const std::string& body);
// Whatever brings it. What the server hasn't heard of yet stays.
void takeServerRecord(const std::string& record);
// Takes the server's whole record while the player stands still somewhere; false when the text is none.
// `showNewRecord` shows it.
bool takeRecordInPlay(const std::string& record);
// Asks for the record and takes it. `done` gets it, or an empty text.
void askForRecord(const std::function<void(const std::string& record)>& done);
// The same when no deed is under way.
void askForRecordInTurn();

}  // namespace Orvanta
