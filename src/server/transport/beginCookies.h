#pragma once

namespace Orvanta {

// Each login has its own: a late answer to whoever played before can't bring back that one's session.
void beginCookies();

}  // namespace Orvanta
