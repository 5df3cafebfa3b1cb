#pragma once

// The game's code lies in `critters` and writes the names of base, engine and platform without a prefix. The build
// includes this header before each of its files.
namespace velmora {}
namespace critters {
using namespace velmora;
}
