#pragma once

#include <memory>
#include <string>
#include <vector>

namespace critters {

class IAsyncSpriteProvider;

// One line of dialogue with its speaker.
struct DialogueLine {
	std::shared_ptr<IAsyncSpriteProvider> spriteProvider; // the speaker's portrait
	std::string nameKey;
	std::string dialogueKey;
	std::vector<std::string> dialogueArgs; // replace the placeholders in the text
	bool isCritter = false;
};

} // namespace critters
