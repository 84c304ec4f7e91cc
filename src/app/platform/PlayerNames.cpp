/*
 * Turns a name such as "@tovix42" into the localized id_noname text followed by "42"; other names
 * pass through unchanged.
 */
#include "app/platform/PlayerNames.h"

#include "config/LocaleManager.h"

namespace Orvanta {

namespace {

const std::string kPublisherMark = "@tovix";

}  // namespace

std::string getNoname(const std::string& name) {
    return name.starts_with(kPublisherMark) ? localized("id_noname") + name.substr(kPublisherMark.size())
                                            : name;
}

}  // namespace Orvanta
