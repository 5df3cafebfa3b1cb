#pragma once

#include "game/Namespaces.h"

// Tests, tools and benchmarks write the names of all layers without a prefix. The build includes this header before
// each of their files.
using namespace critters;
