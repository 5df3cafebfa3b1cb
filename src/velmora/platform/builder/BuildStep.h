#pragma once

namespace velmora {

// The optional services in the order in which they are built, whatever the order of the host's calls. A step may use
// the services of the steps before it.
enum class BuildStep {
	Analytics,
	Singular,
	Leaderboards,
	NotificationCenter,
	Adjust,
	DeepLink,
	Mailbox,
	Playtest,
	Friends,
	UserReport,
	Chat,
	ChatManagement,
	Configuration,
	RemoteConfig,
	ABTest,
	MetagameConnection,
	Wallet,
	Store,
	Economy, // initializes wallet and store together; the setters of both add it
	PopupOffers,
	Clans,
	Audiences,
	PlayerJourney,
	CrossPromo,
};

} // namespace velmora
