#pragma once

#include <string>
#include <vector>

#include "engine/base/Value.h"

namespace Orvanta {

// A time in the player's record from which the server counts, or until which it lets wait. It may have been
// written while the computer's clock was ahead: an object at file scope is enough, and nobody waits until
// that time comes again.
class KeptTime {
public:
    // Where a table says how long the wait is.
    static constexpr int kDay = 24 * 60 * 60;

    // "study/*/end" is one for each of the study's members. It lies so many seconds ahead at most.
    explicit KeptTime(const char* path, int mostAhead = 0);
    KeptTime(const KeptTime&) = delete;

    static void correctAll(engine::Value& player);

private:
    static std::vector<const KeptTime*>& all();

    std::vector<std::string> m_path;
    int m_mostAhead;
};

}  // namespace Orvanta
