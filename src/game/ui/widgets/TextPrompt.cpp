/*
 * Opens the screen keyboard, waits until it is no longer visible, and returns its text only if it
 * ended with the status Done.
 */
#include "game/ui/widgets/TextPrompt.h"

#include "game/logging/AppLogger.h"
#include "velmora/base/ScopeExit.h"
#include "velmora/engine/tasks/Waits.h"
#include "velmora/engine/ui/ScreenKeyboard.h"

namespace critters {

Task<std::optional<std::string>> PromptForText(
	std::string placeholder, CancellationToken cancellation, std::string text) {
	const auto keyboard = ScreenKeyboard::Open(placeholder, std::move(text));
	if (!keyboard) {
		AppLogger::Warn("The screen keyboard cannot be opened");
		co_return std::nullopt;
	}
	// Also runs when the wait is left by cancellation. After a normal end the keyboard is already
	// hidden, so nothing is closed.
	const ScopeExit close([&keyboard] {
		if (keyboard->isVisible()) keyboard->Close();
	});
	co_await WaitUntil([&keyboard] { return !keyboard->isVisible(); }, cancellation);
	if (keyboard->status() != KeyboardStatus::Done) co_return std::nullopt;
	co_return keyboard->text();
}

} // namespace critters
