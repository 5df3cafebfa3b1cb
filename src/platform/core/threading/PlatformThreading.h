#pragma once

#include "base/Owned.h"
#include "platform/core/threading/IPlatformThreading.h"

namespace Velmora {

class IPlatformLogger;

// Keeps no thread, queue or timer of its own. Work under way or waiting goes on when the platform is disposed; a delay
// ends as cancelled with the run of the game that started it.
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

} // namespace Velmora
