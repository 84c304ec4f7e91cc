#pragma once

#include <string>

namespace Orvanta {

// A way in which the stand-in for the servers fails.
struct ServerFault {
    enum class Kind {
        none,
        refused,    // does nothing and answers with the code
        errorPage,  // does nothing, status 500 with a page
        badRange,   // does nothing, status 416
        // Does what it was asked, and then the answer
        slow,         // comes three seconds late,
        silent,       // never comes,
        cutOff,       // ends halfway,
        wrongCipher,  // can't be deciphered,
        lacksMember,  // has lost a member, at whatever depth,
        emptyBody,    // is a code alone, or
        emptyReply,   // has no byte.
    };

    // "silent", "cutOff"..., or a return code; a number behind a colon is how often, as in "1001:2".
    static bool parse(const std::string& text, ServerFault& fault);

    Kind kind = Kind::none;
    std::string code = "1001";
    // Negative: always.
    int times = -1;
};

}  // namespace Orvanta
