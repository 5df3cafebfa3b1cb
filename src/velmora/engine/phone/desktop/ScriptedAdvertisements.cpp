/*
 * Plays the course of an advertisement as a series of tasks posted to the main thread. Load and
 * Show pick the outcome from the flags when called, and Raise delivers it.
 */
#include "velmora/engine/phone/desktop/ScriptedAdvertisements.h"

#include "velmora/engine/tasks/MainThread.h"

namespace velmora {

std::shared_ptr<IRewardedAdvertisements> IRewardedAdvertisements::MakeDefault() {
	return Make<ScriptedAdvertisements>();
}

void ScriptedAdvertisements::Initialize() {
	if (!initializes) return;
	MainThread::Post([self = SharedFrom(this)] { self->initialized_.Trigger(); });
}

void ScriptedAdvertisements::Load(const std::string& adUnit) {
	if (!loads) return Raise(&ScriptedAdvertisements::loadFailed_, adUnit);
	// Posted ahead of the loaded notice, so that with tasks run in order a listener of loaded
	// already finds the unit ready.
	MainThread::Post([self = SharedFrom(this), adUnit] { self->ready.insert(adUnit); });
	Raise(&ScriptedAdvertisements::loaded_, adUnit);
}

void ScriptedAdvertisements::Show(const std::string& adUnit, const std::string& placement) {
	// Taken out even if the display then fails: one load serves one Show.
	const bool wasReady = ready.erase(adUnit) > 0;
	if (!wasReady || !displays) return Raise(&ScriptedAdvertisements::displayFailed_, adUnit, placement);
	if (rewards) Raise(&ScriptedAdvertisements::rewarded_, adUnit, placement);
	Raise(&ScriptedAdvertisements::hidden_, adUnit, placement);
}

void ScriptedAdvertisements::Raise(
	Event ScriptedAdvertisements::* event, const std::string& adUnit, const std::string& placement) {
	// Copied now, so later changes to advertisement do not alter this notice.
	AdvertisementNotice notice = advertisement;
	notice.adUnit = adUnit;
	notice.placement = placement;
	MainThread::Post([self = SharedFrom(this), event, notice] { ((*self).*event).Set(notice); });
}

} // namespace velmora
