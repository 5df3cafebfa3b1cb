/*
 * Stores the live-ops settings in the builder's options and returns the builder, so calls chain.
 */
#include "platform/builder/VelmoraPlatformBuilder.h"
#include "platform/liveops/LiveOpsOptions.h"

namespace Velmora {

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithLiveOps(LiveOpsOptions liveOpsOptions) {
	options.liveOps = std::make_shared<LiveOpsOptions>(std::move(liveOpsOptions));
	return *this;
}

} // namespace Velmora
