#pragma once

#include <string>

#include "core/text/TextHelpers.h"
#include "engine/io/FileUtils.h"
#include "journeys/support/Journey.h"

namespace Orvanta {

// Others stand on the field of this stage, and a door leads away from it.
inline void guardField(const std::string& stageName, const std::string& entities) {
    const std::string file = "data/stage/" + stageName + ".xml";
    const std::string guarded =
        replaceAllStr(FileUtils::instance().readFile(file), R"("empty")", R"("guarded")");
    put(file,
        replaceAllStr(guarded, "</stage>",
                      "<door><info name='d' fromMapId='0' toMapId='0' fromPosX='350'/></door></stage>"));
    put("data/map/guarded.xml", "<logic><entity>" + entities + "</entity></logic>");
}

}  // namespace Orvanta
