/*
 * Lets the game go through loading, showing and rewarding without an advertisement network. A unit
 * must be loaded before it is shown: Load puts it into ready, and Show takes it out again. Each
 * flag is read when the method concerned is called, so a test sets it beforehand.
 */
#pragma once

#include "velmora/engine/phone/RewardedAdvertisements.h"

#include <set>

namespace velmora {

// The desktop's rewarded advertisements, which show nothing: each loads, and is rewarded and closed as soon as it is
// shown. A test scripts failures through the flags.
class ScriptedAdvertisements : public Owned, public IRewardedAdvertisements {
public:
	// When false, Initialize does nothing, and initialized is not raised.
	bool initializes = true;
	bool loads = true;
	bool displays = true;
	bool rewards = true;
	// Its adUnit and placement are overwritten with those of the call.
	AdvertisementNotice advertisement; // sent with each event
	std::string userId;
	bool hasConsent = false;

	void Initialize() override;
	void SetUserId(const std::string& userId) override { this->userId = userId; }
	void SetConsent(bool given) override { hasConsent = given; }
	std::string name() const override { return "scripted"; }
	std::string version() const override { return "1.0"; }
	void Load(const std::string& adUnit) override;
	bool IsReady(const std::string& adUnit) const override { return ready.contains(adUnit); }
	void Show(const std::string& adUnit, const std::string& placement) override;

	IEventBinder<>& initialized() override { return initialized_; }
	IEventBinder<AdvertisementNotice>& loaded() override { return loaded_; }
	IEventBinder<AdvertisementNotice>& loadFailed() override { return loadFailed_; }
	IEventBinder<AdvertisementNotice>& hidden() override { return hidden_; }
	IEventBinder<AdvertisementNotice>& displayFailed() override { return displayFailed_; }
	IEventBinder<AdvertisementNotice>& rewarded() override { return rewarded_; }

private:
	using Event = BindableEvent<AdvertisementNotice>;

	// Takes a pointer to the member rather than a reference, so that the posted task can reach the
	// event through the shared pointer that keeps this object alive.
	void Raise(Event ScriptedAdvertisements::* event, const std::string& adUnit, const std::string& placement = {});

	// Filled by a posted task, so IsReady can still be false right after Load.
	std::set<std::string> ready;
	BindableEvent<> initialized_;
	Event loaded_{true};
	Event loadFailed_{true};
	Event hidden_{true};
	Event displayFailed_{true};
	Event rewarded_{true};
};

} // namespace velmora
