#pragma once

#include "velmora/base/Enum.h"

#include <string>
#include <vector>

namespace velmora {

ENUM(PlatformService, AccountManager, Adjust, Analytics, Audience, Chat, Clans, CloudSave, Configuration, CrossPromo,
	DeepLink, DeviceInfo, Friends, Identification, Leaderboards, Logging, Mailbox, MetagameConnection, Networking,
	NetworkRecorder, Notifications, PlayerConsent, PlayerJourney, PlayerProfile, Playtest, PopupOffers, Singular = 26,
	Store, Telemetry, TrackingTransparency, UserReport, Wallet);

namespace PlatformServices {
// The service's name in log prefixes and reports.
std::string ToCanonicalString(PlatformService service);
// The prefix of a component's log lines, such as "[Networking]".
std::string LogPrefix(PlatformService service);
// The services that every platform has, in the order in which they are built.
std::vector<PlatformService> GetCoreServices();
} // namespace PlatformServices

} // namespace velmora
