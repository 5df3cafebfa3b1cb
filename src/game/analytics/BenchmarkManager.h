#pragma once

#include "base/events/Disposables.h"

#include <string>

class Analytics;
class IRemoteConfig;

namespace Velmora {
class INimbel;
}

// Tells the performance sampler what the player is doing, and sends what it has measured to analytics.
class BenchmarkManager : public Owned, public IDisposable {
public:
	static constexpr double UploadInterval = 6; // seconds of real time

	BenchmarkManager(IRemoteConfig& remoteConfig, Analytics& analytics, Velmora::INimbel& nimbel)
		: remoteConfig(remoteConfig), analytics(analytics), nimbel(nimbel) {}
	void Dispose() override { disposables.Dispose(); }

	// Measures only when both the game's switch and the sampler's own are on.
	void Initialize();

	// One marker runs at a time.
	void SetMarker(const std::string& marker);
	void SetGameLoading() { SetMarker("GameLoading"); }
	void SetGameplayArea(const std::string& area);
	void SetMenuTab(const std::string& type) { SetMarker(type); }
	// The tab was closed.
	void ReturnToGameplay() { SetMarker(lastGameplayMarker); }

private:
	void CheckForUpload();

	IRemoteConfig& remoteConfig;
	Analytics& analytics;
	Velmora::INimbel& nimbel;
	Disposables disposables;
	std::string currentMarker;
	std::string lastGameplayMarker;
	double nextUpload = 0;
};
