#pragma once

#include <tinyxml.h>

#include <string>

namespace engine {

// Fills an empty document. It stays empty when the elements are nested deeper than any file of ours: the
// parser calls itself for each level. A fault is reported when the document bears the name of its file.
void parseXml(TiXmlDocument& document, const std::string& text,
              TiXmlEncoding encoding = TIXML_DEFAULT_ENCODING);

}  // namespace engine
