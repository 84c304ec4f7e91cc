#include "testing/package/PackageCheck.h"

#include <fnmatch.h>

namespace {

std::vector<const PackageCheck*>& checks() {
    static std::vector<const PackageCheck*> all;
    return all;
}

}  // namespace

PackageCheck::PackageCheck(std::string pattern, Read read, Turn turn)
    : m_pattern(std::move(pattern)), m_read(std::move(read)), m_turn(turn) {
    checks().push_back(this);
}

bool PackageCheck::matches(const std::string& file) const {
    return fnmatch(m_pattern.c_str(), file.c_str(), 0) == 0;
}

const std::vector<const PackageCheck*>& PackageCheck::all() {
    return checks();
}
