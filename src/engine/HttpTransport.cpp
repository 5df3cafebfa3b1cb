#include "engine/HttpTransport.h"

#include "engine/MainThread.h"

void HttpExchange::Complete(HttpAnswer answer) {
	if (isClaimed.exchange(true)) return;
	answer_ = std::move(answer);
	isDone_.store(true, std::memory_order_release);
	if (hasReceiver) MainThread::Post([self = shared_from_this()] { self->Deliver(); });
}

void HttpExchange::Deliver() {
	// The receiver may release the request, and with it this exchange.
	const auto self = shared_from_this();
	const auto receive = std::exchange(receiver, nullptr);
	if (receive && !isReleased()) receive(answer_);
}
