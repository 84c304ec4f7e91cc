#pragma once

#include <rapidjson/fwd.h>
#include <string>

namespace Orvanta {

using JsonValue = rapidjson::Value;
using JsonDocument = rapidjson::Document;
using JsonAllocator = rapidjson::MemoryPoolAllocator<rapidjson::CrtAllocator>;

// False when the text is no JSON, or nests more than 100 levels: it may come from another player.
bool parseJson(const std::string& text, JsonDocument& document);

}  // namespace Orvanta
