#pragma once

#include <string>

#include "record/json/Json.h"

namespace Orvanta {

// The offline game's save: one section for each part of the player's state. Nothing writes it any more.

// False when the enciphered text holds no save.
bool openSaveDocument(const std::string& save, JsonDocument& document);

// Sections and members that are absent leave everything as it is.
void applySaveDocument(JsonDocument& document);
void applySavedNotices(JsonDocument& document);

}  // namespace Orvanta
