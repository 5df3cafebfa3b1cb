#pragma once

#include "engine/ShippedData.h"

// Settings of the game that differ from one studio or deployment to another: keys, secrets, addresses. Each group is a
// file content/settings/<name>.json, read into a record of its own.
class Settings {
public:
	// Throws when the file is missing or does not fit.
	template<class T>
	static T Read(std::string_view name) {
		return ReadShipped<T>(name);
	}
};
