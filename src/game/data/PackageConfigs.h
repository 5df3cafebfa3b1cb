#pragma once

#include "velmora/platform/sampler/NimbelConfig.h"

namespace velmora {
class Members;
}

namespace critters {

// Settings from the configuration service for packages of the platform SDK.
struct PackageConfigs {
	NimbelConfig nimbelConfig; // for the performance sampler

	void List(Members& m);
};

} // namespace critters
