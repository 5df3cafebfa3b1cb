#pragma once

#include "game/icons/AddressableHandler.h"
#include "game/rules/IToastFactory.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/Templates.h"

namespace critters {

// Shows toasts over the battle or over the popups. Each is shown at once, without a queue. Usable after PrepareToast,
// until the main view is destroyed.
class ToastFactory final : public Owned, public IDisposable, public IToastFactory {
public:
	Task<> PrepareToast(Ref<Object> gameplayLayer, Ref<Object> popupLayer);
	void ShowToast(const std::string& toastKey, ToastLayer layer, const std::vector<std::string>& tokens = {}) override;
	void Dispose() override;

private:
	std::shared_ptr<AddressableHandler<Template>> toastHandler;
	Ref<Object> gameplayParent;
	Ref<Object> popupParent;
};

} // namespace critters
