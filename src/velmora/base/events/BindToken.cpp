/*
 * Empties a token's action before running it, so a repeated or nested Dispose does nothing.
 */
#include "velmora/base/events/BindToken.h"

namespace velmora {

void BindToken::Dispose() {
	if (auto action = std::exchange(onDisposeAction, nullptr)) action();
}

Token MakeToken(std::function<void()> onDisposeAction) {
	return std::make_shared<BindToken>(std::move(onDisposeAction));
}

} // namespace velmora
