#pragma once

#include "velmora/base/events/Disposables.h"

#include <string>

namespace velmora {
class INimbel;
}

namespace critters {

class Analytics;
class IRemoteConfig;

// Informs the performance sampler about the player's activity, and sends its measurements to analytics.
class BenchmarkManager : public Owned, public IDisposable {
public:
	static constexpr double UploadInterval = 6; // seconds of real time

	BenchmarkManager(IRemoteConfig& remoteConfig, Analytics& analytics, INimbel& nimbel)
		: remoteConfig(remoteConfig), analytics(analytics), nimbel(nimbel) {}
	void Dispose() override { disposables.Dispose(); }

	// Measures only if both the game's feature flag and the sampler's own setting are enabled.
	void Initialize();

	// Replaces the previous marker.
	void SetMarker(const std::string& marker);
	void SetGameLoading() { SetMarker("GameLoading"); }
	void SetGameplayArea(const std::string& area);
	void SetMenuTab(const std::string& type) { SetMarker(type); }
	// Call when a menu tab is closed.
	void ReturnToGameplay() { SetMarker(lastGameplayMarker); }

private:
	void CheckForUpload();

	IRemoteConfig& remoteConfig;
	Analytics& analytics;
	INimbel& nimbel;
	Disposables disposables;
	std::string currentMarker;
	std::string lastGameplayMarker;
	double nextUpload = 0;
};

} // namespace critters
