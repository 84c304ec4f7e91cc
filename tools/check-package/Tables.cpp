#include "PackageCheck.h"
#include "config/TableReferences.h"
#include "engine/base/Log.h"

namespace {

void checkIds(const std::string& file) {
    for (const Orvanta::TableFault& fault : Orvanta::findDanglingIds(file))
        engine::log(file + ":" + std::to_string(fault.line) + ": " + fault.text);
}

const PackageCheck kIds{"data/*", checkIds};

}  // namespace
