#pragma once

#include "base/Record.h"

// Settings of the game that differ from one studio or deployment to another: keys, secrets, addresses. Each group is a
// file content/settings/<name>.json, read into a record of its own.
class Settings {
public:
	// Throws when the file is missing or does not fit.
	template<class T>
	static T Read(std::string_view name) {
		return FromJson<T>(Text(name));
	}

private:
	static std::string Text(std::string_view name);
};
