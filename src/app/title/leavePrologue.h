#pragma once

namespace Orvanta {

// From the prologue to the login.
void leavePrologue();

}  // namespace Orvanta
