/*
 * Empties a token's action before running it, so a repeated or nested Dispose does nothing.
 */
#include "base/events/BindToken.h"

void BindToken::Dispose() {
	if (auto action = std::exchange(onDisposeAction, nullptr)) action();
}

Token MakeToken(std::function<void()> onDisposeAction) {
	return std::make_shared<BindToken>(std::move(onDisposeAction));
}
