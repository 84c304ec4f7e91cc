#pragma once

namespace Orvanta {

// The phone kills the game right after it has written so many more of its files; 0 is before the next one.
void dieAfterWrites(int count);

}  // namespace Orvanta
