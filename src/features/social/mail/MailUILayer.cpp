#include "features/social/mail/MailUILayer.h"

#include "core/windows/UnbuiltWindow.h"

namespace Orvanta {

bool MailUILayer::init() {
    return NOT_BUILT_WINDOW("MailUILayer");
}

}  // namespace Orvanta
