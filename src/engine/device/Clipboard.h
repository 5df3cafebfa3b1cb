#pragma once

#include "engine/injection/ProcessWide.h"

#include <string>

// The system's clipboard. Without a window it holds the text for this process alone.
class Clipboard : public ProcessWide<Clipboard> {
public:
	static std::shared_ptr<Clipboard> MakeDefault() { return std::make_shared<Clipboard>(); }

	void SetText(std::string text);
	// What this process put there last.
	const std::string& text() const { return text_; }

private:
	std::string text_;
};
