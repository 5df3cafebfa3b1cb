#include "velmora/platform/account/IPlatformAccountManager.h"
#include "velmora/platform/builder/PlatformBuild.h"
#include "velmora/platform/builder/VelmoraPlatformBuilder.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/metagame/MetagameConnection.h"

namespace velmora {

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithMetagameConnection(
	std::string host, std::int32_t port, std::string stack) {
	return WithMetagameConnection(std::move(host), port, std::move(stack), MetagameConnectionOptions());
}

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithMetagameConnection(
	std::string host, std::int32_t port, std::string stack, MetagameConnectionOptions connectionOptions) {
	connectionOptions.host = std::move(host);
	connectionOptions.port = port;
	if (!connectionOptions.handshakeParameters)
		connectionOptions.handshakeParameters = std::make_shared<HandshakeParameters>();
	connectionOptions.handshakeParameters->Set("stack", std::move(stack));

	return AddStep(BuildStep::MetagameConnection, [connectionOptions](PlatformBuild& build) {
		VelmoraPlatform& platform = *build.platform;
		const auto connection = Make<MetagameConnection>(build.accountManager(), *platform.deviceInfo,
			*build.identification(), build.ChildLogger(), *platform.telemetry, connectionOptions);
		platform.metagameConnection = connection;
		platform.endings.metagameConnection = connection;
		build.enabledServices.push_back(PlatformService::MetagameConnection);
	});
}

} // namespace velmora
