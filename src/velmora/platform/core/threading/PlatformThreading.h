#pragma once

#include "velmora/base/Owned.h"
#include "velmora/platform/core/threading/IPlatformThreading.h"

namespace velmora {

class IPlatformLogger;

// Runs work on the engine's main loop and worker pool. Work that was started continues when the platform is disposed;
// pending delays are cancelled when the game restarts.
class PlatformThreading : public Owned, public IPlatformThreading {
public:
	explicit PlatformThreading(std::shared_ptr<IPlatformLogger> logger = nullptr) { SetLogger(std::move(logger)); }
	void SetLogger(std::shared_ptr<IPlatformLogger> logger);

protected:
	void Start(std::shared_ptr<DispatchedWork> work, DispatchOptions options, CancellationToken token) override;
	void StartAfter(std::int32_t milliseconds, std::shared_ptr<DispatchedWork> work, DispatchOptions options,
		CancellationToken token) override;

private:
	Task<> StartAfterDelay(
		double seconds, std::shared_ptr<DispatchedWork> work, DispatchOptions options, CancellationToken token);

	std::shared_ptr<IPlatformLogger> logger;
};

} // namespace velmora
