#include "app/platform/AndroidHelpers.h"

#include "engine/platform/JavaBridge.h"

namespace Orvanta {
namespace {

constexpr const char* kGameHelper = "org/quarrytop/cpp/GameHelper";

}  // namespace

std::string getExternalStorageDirectory() {
    return JavaBridge::instance().callText(kGameHelper, "getExternalStorageDirectory", "()Ljava/lang/String;",
                                           {}, "./");
}

}  // namespace Orvanta
