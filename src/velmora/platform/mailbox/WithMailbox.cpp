#include "velmora/platform/builder/PlatformBuild.h"
#include "velmora/platform/builder/VelmoraPlatformBuilder.h"
#include "velmora/platform/mailbox/MailboxService.h"

namespace velmora {

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithMailbox() { return WithMailbox({}); }

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithMailbox(MailboxOptions mailboxOptions) {
	return AddStep(BuildStep::Mailbox, [mailboxOptions](PlatformBuild& build) {
		VelmoraPlatform& platform = *build.platform;
		platform.mailbox = Make<MailboxService>(
			Make<MailboxApi>(build.networking(), platform.identification, platform.deviceInfo, mailboxOptions),
			build.ChildLogger());
		build.enabledServices.push_back(PlatformService::Mailbox);
	});
}

} // namespace velmora
