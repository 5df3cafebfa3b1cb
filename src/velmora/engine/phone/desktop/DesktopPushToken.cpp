/*
 * Refresh posts to the main thread, where received_ takes the token as it is then; an empty one
 * posts nothing.
 */
#include "velmora/engine/phone/desktop/DesktopPushToken.h"

#include "velmora/engine/tasks/MainThread.h"

namespace velmora {

std::shared_ptr<IPushToken> IPushToken::MakeDefault() { return Make<DesktopPushToken>(); }

void DesktopPushToken::Refresh() {
	if (token.empty()) return;
	MainThread::Post([self = SharedFrom(this)] { self->received_.Set(self->token); });
}

} // namespace velmora
