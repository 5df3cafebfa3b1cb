/*
 * Loads the toast template once, then creates a copy of it under the chosen layer for each toast.
 * The copies remove themselves, so the factory keeps no list of them.
 */
#include "game/ui/toasts/ToastFactory.h"

#include "game/logging/AppLogger.h"
#include "game/ui/toasts/ToastView.h"

namespace critters {

Task<> ToastFactory::PrepareToast(Ref<Object> gameplayLayer, Ref<Object> popupLayer) {
	toastHandler = Make<AddressableHandler<Template>>(AssetKey("ToastView"));
	co_await toastHandler->UntilIsLoaded();
	// Set only after loading, so a toast requested during the first load is logged as an error and
	// dropped.
	gameplayParent = gameplayLayer;
	popupParent = popupLayer;
}

void ToastFactory::ShowToast(const std::string& toastKey, ToastLayer layer, const std::vector<std::string>& tokens) {
	const Ref<Object>& parent = layer == ToastLayer::Gameplay ? gameplayParent : popupParent;
	const auto source = toastHandler ? toastHandler->loadedAsset() : nullptr;
	if (!parent || !source) return AppLogger::Error("Can't show toast. Factory not initialized yet.");
	source->Instantiate(parent.get()).Find<ToastView>()->SetupToast(toastKey, tokens);
}

void ToastFactory::Dispose() {
	gameplayParent = popupParent = nullptr;
	// The handler is cleared before it is disposed, so a second call does nothing.
	if (toastHandler) std::exchange(toastHandler, nullptr)->Dispose();
}

} // namespace critters
