#include "PackageCheck.h"
#include "engine/base/Log.h"
#include "testing/package/TableReferences.h"

namespace {

void checkIds(const std::string& file) {
    for (const Orvanta::TableFault& fault : Orvanta::findDanglingIds(file))
        engine::log(file + ":" + std::to_string(fault.line) + ": " + fault.text);
}

const PackageCheck kIds{"data/*", checkIds};

}  // namespace
