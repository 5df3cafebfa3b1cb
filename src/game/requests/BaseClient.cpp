/*
 * Makes callers take turns: a request waits until its ticket heads the queue, and the next can
 * follow once the returned token is disposed.
 */
#include "game/requests/BaseClient.h"

#include "velmora/engine/tasks/Waits.h"

namespace critters {

Task<Token> BaseClient::WaitForQueue(CancellationToken cancellation) {
	const std::uint32_t ticket = GetNextQueueTicket();
	queue.push_back(ticket);
	const Token turn = MakeToken([weak = WeakFrom(this), ticket] {
		if (const auto client = weak.lock()) std::erase(client->queue, ticket);
	});
	try {
		co_await WaitUntil([this, ticket] { return queue.front() == ticket; }, cancellation);
	} catch (...) {
		// A cancelled request would otherwise keep its place and block those behind it.
		turn->Dispose();
		throw;
	}
	co_return turn;
}

} // namespace critters
