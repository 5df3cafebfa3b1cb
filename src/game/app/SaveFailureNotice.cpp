#include "game/app/SaveFailureNotice.h"

#include "game/app/GameScope.h"
#include "game/preferences/LocalPersistenceDevice.h"
#include "game/save/DataPersistenceService.h"
#include "velmora/engine/device/AppLifecycle.h"
#include "velmora/engine/scene/Templates.h"
#include "velmora/engine/tasks/Waits.h"
#include "velmora/platform/localization/LocalizedText.h"

namespace critters {

namespace {

constexpr double SecondsShown = 8;

} // namespace

void SaveFailureNotice::Start() {
	disposables.Add(dataService.savingFailed().Bind(this, [this] {
		if (!AppLifecycle::Current().isQuitting()) ShowBanner("save_failed_label").Forget();
	}));
	TellOfDamagedSave().Forget();
}

// Waits until it can be seen. By then the cloud has mostly brought the game back, and there is nothing to tell.
Task<> SaveFailureNotice::TellOfDamagedSave() {
	co_await WaitUntil(GameScope::IsGameUp, waiting.token());
	if (!LocalPersistenceDevice::hasDamagedSave()) co_return;
	co_await ShowBanner("save_damaged_label");
	LocalPersistenceDevice::SetHasDamagedSave(false);
}

Task<> SaveFailureNotice::ShowBanner(const char* textKey) {
	// The failed write may end while the game shuts down. Then this wait is cancelled.
	co_await NextFrame(waiting.token());
	// All have the same place.
	co_await WaitUntil([this] { return !banner; }, waiting.token());
	const Ref<Object> shown = banner = Ref<Object>(&Templates::Get("SaveFailureBanner")->Instantiate());
	shown->FindInChildren<LocalizedText>()->SetKey(textKey);
	co_await Delay(SecondsShown);
	if (shown) shown->Destroy();
}

} // namespace critters
