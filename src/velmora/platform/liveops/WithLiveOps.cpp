#include "velmora/platform/builder/VelmoraPlatformBuilder.h"
#include "velmora/platform/liveops/LiveOpsOptions.h"

namespace velmora {

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithLiveOps(LiveOpsOptions liveOpsOptions) {
	options.liveOps = std::make_shared<LiveOpsOptions>(std::move(liveOpsOptions));
	return *this;
}

} // namespace velmora
