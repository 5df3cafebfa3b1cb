#pragma once

#include <string>

namespace velmora {
class Members;
}

namespace critters {

// The settings in content/settings/save.json. A save can be read only with the key and IV it was written with.
struct SaveSettings {
	std::string key; // 32 characters
	std::string iv;  // 16 characters
	std::string signingSecret;

	void List(Members& m);
};

} // namespace critters
