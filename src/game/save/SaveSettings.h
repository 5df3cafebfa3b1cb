#pragma once

#include <string>

class Members;

// The file content/settings/save.json. Saves are readable only with the key and IV that they were written with.
struct SaveSettings {
	std::string key; // 32 characters
	std::string iv;  // 16 characters
	std::string signingSecret;

	void List(Members& m);
};
