#pragma once

#include <functional>
#include <iosfwd>
#include <string_view>

#include "battle/world/drama/DramaLogicData.h"

namespace Orvanta {

enum class DramaParseResult { Done = 0, SyntaxError = 1, MemoryExhausted = 2 };

// Hands each statement of a drama to `commit` and tells of it in `trace`. An error ends the reading and is
// named in `errors`; the statements before it have been handed on. A drama holds about 190 statements.
DramaParseResult orvantaDrama_parse(std::string_view text,
                                    const std::function<void(const DramaLogicData&)>& commit,
                                    std::ostream& trace, std::ostream& errors);

}  // namespace Orvanta
