#pragma once

#include <memory>
#include <string>
#include <vector>

class IAsyncSpriteProvider;

// One line of a conversation, and who says it.
struct DialogueLine {
	std::shared_ptr<IAsyncSpriteProvider> spriteProvider; // the speaker's portrait
	std::string nameKey;
	std::string dialogueKey;
	std::vector<std::string> dialogueArgs; // fill the placeholders of the line
	bool isCritter = false;
};
