#include "game/settings/screens/RateUsPopupViewController.h"

#include "game/logging/AppLogger.h"
#include "velmora/engine/device/Device.h"
#include "velmora/engine/phone/StoreReview.h"
#include "velmora/engine/tasks/Completion.h"

namespace critters {

namespace {

using ReviewStep = decltype(&IStoreReview::Request);

// Returns the name of an error, or an empty text on success.
Task<std::string> Run(ReviewStep step) {
	const Completion<std::string> answer;
	(IStoreReview::Current().*step)([answer](const std::string& error) { answer.TrySet(error); });
	co_return co_await answer;
}

// A free function, since it outlives the popup.
Task<> RateUsAsync() {
	AppLogger::Debug("Requesting the review flow");
	std::string error = co_await Run(&IStoreReview::Request);
	if (error.empty()) {
		AppLogger::Debug("Launching the review flow");
		error = co_await Run(&IStoreReview::Launch);
	}
	if (error.empty()) co_return AppLogger::Debug("The review flow has finished");

	AppLogger::Error(error);
	Device::Current().OpenAddress("market://details?id=" + Device::Current().packageId());
}

} // namespace

Task<> RateUsPopupViewController::OnLoadComplete(CancellationToken) {
	for (const Ref<UiButton>& star : view->starButtons)
		disposables.Add(star->clicked().Bind(this, &RateUsPopupViewController::Close));
	disposables.Add(view->fiveStarButton->clicked().Bind(this, &RateUsPopupViewController::OnFiveStarButtonPressed));
	co_return;
}

void RateUsPopupViewController::OnFiveStarButtonPressed() {
	if (std::exchange(appReviewTriggered, true)) return;
	Close();
	RateUsAsync().Forget();
}

} // namespace critters
