#pragma once

namespace Orvanta {

// The messages of a live match by their number.
namespace Protocols {

void initProtocols();

}  // namespace Protocols

}  // namespace Orvanta
