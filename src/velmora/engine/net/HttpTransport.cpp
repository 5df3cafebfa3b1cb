/*
 * Completes an exchange once, whichever thread comes first, and passes the response to the
 * receiver on the main thread.
 */
#include "velmora/engine/net/HttpTransport.h"

#include "velmora/engine/tasks/MainThread.h"

namespace velmora {

void HttpExchange::Complete(HttpResponse response) {
	if (isClaimed.exchange(true)) return;
	response_ = std::move(response);
	isDone_.store(true, std::memory_order_release);
	if (hasReceiver) MainThread::Post([self = shared_from_this()] { self->Deliver(); });
	SetUploading(false);
}

void HttpExchange::SetUploading(bool uploading) {
	// Only a change counts, so completing and then releasing takes off one, not two.
	if (isUploading.exchange(uploading) != uploading) uploads += uploading ? 1 : -1;
}

void HttpExchange::Deliver() {
	// The receiver may release the request, and with it this exchange.
	const auto self = shared_from_this();
	// Taken out first, so a release inside the callback does not destroy the function that is
	// running.
	const auto receive = std::exchange(receiver, nullptr);
	if (receive && !isReleased()) receive(response_);
}

} // namespace velmora
