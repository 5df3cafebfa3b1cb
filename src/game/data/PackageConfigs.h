#pragma once

#include "base/json/Json.h"

class Members;

// Settings that the configuration service hands on to packages of the platform, which read them themselves.
struct PackageConfigs {
	JsonValue nimbelConfig = JsonValue::Object(); // measuring of performance

	void List(Members& m);
};
