#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/injection/ProcessWide.h"

#include <string>
#include <vector>

namespace velmora {

struct AdvertisementNetwork {
	std::string network;
	std::string loadState;
	std::int64_t latency = 0; // milliseconds
	std::string credentials;
	std::string error;
};

// The mediation waterfall: which networks were asked for an advertisement, and how they responded.
struct AdvertisementWaterfall {
	std::string name;
	std::string testName;
	std::int64_t latency = 0; // milliseconds
	std::vector<AdvertisementNetwork> networks;
};

// The payload of an advertisement event. Which fields are filled depends on the event.
struct AdvertisementNotice {
	std::string adUnit;
	std::string network;
	std::string format;
	std::string networkPlacement;
	std::string placement;
	double revenue = 0;
	std::string rewardLabel;
	int rewardAmount = 0;
	AdvertisementWaterfall waterfall;
};

// Rewarded advertisements, one at a time for each ad unit. Its events are raised on the main thread at an update point,
// never inside the call that causes them.
class IRewardedAdvertisements : public ProcessWide<IRewardedAdvertisements> {
public:
	virtual ~IRewardedAdvertisements() = default;
	// On a desktop: ScriptedAdvertisements.
	static std::shared_ptr<IRewardedAdvertisements> MakeDefault();

	virtual void Initialize() = 0;
	virtual void SetUserId(const std::string& userId) = 0;
	virtual void SetConsent(bool given) = 0;
	// The service's short name and its version.
	virtual std::string name() const = 0;
	virtual std::string version() const = 0;

	virtual void Load(const std::string& adUnit) = 0;
	virtual bool IsReady(const std::string& adUnit) const = 0;
	virtual void Show(const std::string& adUnit, const std::string& placement) = 0;

	virtual IEventBinder<>& initialized() = 0;
	virtual IEventBinder<AdvertisementNotice>& loaded() = 0;
	virtual IEventBinder<AdvertisementNotice>& loadFailed() = 0;
	// Closed by the player, rewarded or not.
	virtual IEventBinder<AdvertisementNotice>& hidden() = 0;
	virtual IEventBinder<AdvertisementNotice>& displayFailed() = 0;
	virtual IEventBinder<AdvertisementNotice>& rewarded() = 0;
};

} // namespace velmora
