/*
 * Adds the build steps that create the chat client and the chat management client. A step builds
 * its client from the PlatformBuild it receives, stores it in the platform, and only then runs the
 * initialized callback, so the callback gets a client that the platform already holds.
 */
#include "velmora/platform/builder/PlatformBuild.h"
#include "velmora/platform/builder/VelmoraPlatformBuilder.h"
#include "velmora/platform/chat/ChatClient.h"
#include "velmora/platform/chat/ChatManagementClient.h"
#include "velmora/platform/core/networking/IPlatformNetworkingInternal.h"

namespace velmora {

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithChat() { return WithChat(ChatOptions()); }

// The platform does not dispose the chat clients. That is up to the game.
VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithChat(ChatOptions chatOptions) {
	options.chat = std::make_shared<ChatOptions>(std::move(chatOptions));
	return AddStep(BuildStep::Chat, [](PlatformBuild& build) {
		VelmoraPlatform& platform = *build.platform;
		const ChatOptions& given = *build.options.chat;
		platform.chat = Make<ChatClient>(
			given, build.networking(), *platform.identification, build.ChildLogger(), platform.telemetry.get());
		build.enabledServices.push_back(PlatformService::Chat);
		if (given.initialized) given.initialized(platform.chat, nullptr);
	});
}

VelmoraPlatformBuilder& VelmoraPlatformBuilder::WithChatManagement(ChatManagementOptions chatManagementOptions) {
	return AddStep(BuildStep::ChatManagement, [given = std::move(chatManagementOptions)](PlatformBuild& build) {
		VelmoraPlatform& platform = *build.platform;
		platform.chatManagement = Make<ChatManagementClient>(
			given, build.networking(), *platform.identification, build.ChildLogger());
		// WithChat's step adds the Chat service itself. options.chat is set when WithChat is
		// called, not when its step runs, so with both clients configured the service is listed
		// once, whichever was called first.
		if (!build.options.chat) build.enabledServices.push_back(PlatformService::Chat);
		if (given.initialized) given.initialized(platform.chatManagement, nullptr);
	});
}

} // namespace velmora
