/*
 * Refresh posts the notice to the main thread, and the token is read when that runs, not when
 * asked.
 */
#include "engine/phone/desktop/DesktopPushToken.h"

#include "engine/tasks/MainThread.h"

std::shared_ptr<IPushToken> IPushToken::MakeDefault() { return Make<DesktopPushToken>(); }

void DesktopPushToken::Refresh() {
	if (token.empty()) return;
	MainThread::Post([self = SharedFrom(this)] { self->received_.Set(self->token); });
}
