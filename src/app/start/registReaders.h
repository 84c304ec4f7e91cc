#pragma once

namespace Orvanta {

// Teaches the layout loader every class of the game. Once, before the first layout file is loaded.
void registReaders();

}  // namespace Orvanta
