#pragma once

#include "base/random/Random.h"
#include "engine/net/HttpTransport.h"

#include <thread>

// Carries requests over real HTTP, but in step with the test's clock: the game stands still until the response is
// there, and then learns of it after a seeded latency in game time. So a run repeats on any machine, and never sleeps.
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
	RandomGenerator random;
};
