#pragma once

#include "velmora/base/random/Random.h"
#include "velmora/engine/net/HttpTransport.h"

#include <thread>

// Sends real HTTP requests in step with the simulated clock. The game stops until the response has arrived, and
// receives it after a random, seeded latency in game time. So tests are reproducible and never sleep.
class LockstepTransport final : public IHttpTransport {
public:
	explicit LockstepTransport(std::uint64_t seed) : random(seed) {}

	// Seconds of game time.
	float longestLatency = 0;

	void Send(std::shared_ptr<HttpExchange> exchange) override;
	void Stop(const std::shared_ptr<HttpExchange>&) override {}

private:
	HttpResponse Fetch(const HttpExchange& exchange);

	const std::shared_ptr<IHttpTransport> wire = MakeDefault();
	const std::thread::id mainThread = std::this_thread::get_id();
	RandomEngine random;
};
