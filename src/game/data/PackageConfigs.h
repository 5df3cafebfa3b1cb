#pragma once

#include "platform/sampler/NimbelConfig.h"

class Members;

// Settings that the configuration service hands on to packages of the platform.
struct PackageConfigs {
	Velmora::NimbelConfig nimbelConfig; // of the performance sampler

	void List(Members& m);
};
