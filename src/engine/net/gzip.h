#pragma once

#include <string>

namespace engine {

// What can't be packed or unpacked is empty. Texts that are longer than any reply stay packed.
std::string packGzip(const std::string& text);
// Reads zlib's own form, too.
std::string unpackGzip(const std::string& packed);

}  // namespace engine
