#pragma once

namespace Orvanta {

// The kinds of fragments that suffice for a whole. A role that has joined already is made no second time.
int countJoinableFragments();

}  // namespace Orvanta
