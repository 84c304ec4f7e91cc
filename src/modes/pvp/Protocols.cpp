#include "modes/pvp/Protocols.h"

namespace Orvanta {

void Protocols::initProtocols() {
    NOT_BUILT("Protocols::initProtocols");
}

}  // namespace Orvanta
