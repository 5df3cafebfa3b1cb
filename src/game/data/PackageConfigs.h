#pragma once

#include "platform/sampler/NimbelConfig.h"

class Members;

// Settings from the configuration service for packages of the platform SDK.
struct PackageConfigs {
	Velmora::NimbelConfig nimbelConfig; // for the performance sampler

	void List(Members& m);
};
