/*
 * Builds the events behind the interface state and applies the changes that take more than one
 * assignment. The constructor gives each menu tab its own event, which SetLockState later flips.
 */
#include "game/features/UIStateCache.h"

#include "game/wallet/PopupCurrencies.h"
#include "velmora/base/events/BindToken.h"
#include "velmora/base/events/BindableEvent.h"

namespace critters {

UIStateCache::UIStateCache() : visibleCurrencies_(PopupCurrencies::DefaultCurrencies()) {
	// Undefined gets no event, so neither its binder nor its lock state may be asked for.
	for (const MenuTabType tab : ValuesOf<MenuTabType>()) {
		if (tab == MenuTabType::Undefined) continue;
		tabAvailabilityMap.Set(tab, std::make_shared<BindableEvent<bool>>(false, true));
		disposables.Add(tabAvailabilityMap.At(tab));
	}
	DisposeWithCache(canRemoveCritters, canLeaveDungeon, canSellEquipment, showsQuests, showsDefeatPopup);
	DisposeWithCache(selectedSkill, renderingDisabledCount, visibleCurrenciesChanged);
}

IEventBinder<bool>& UIStateCache::GetAvailabilityBinder(MenuTabType tabType) const {
	return *tabAvailabilityMap.At(tabType);
}

void UIStateCache::SetLockState(MenuTabType tabType, bool locked) { tabAvailabilityMap.At(tabType)->Set(!locked); }

Token UIStateCache::DisableGameplayRendering() {
	CountRenderingRequests(1);
	// The token holds the cache weakly, so it may be disposed after the cache is gone.
	return MakeToken([weak = WeakFrom(this)] {
		if (const auto cache = weak.lock()) cache->CountRenderingRequests(-1);
	});
}

void UIStateCache::CountRenderingRequests(std::int32_t change) {
	renderingDisabledCount.Set(renderingDisabledCount.value() + change);
}

void UIStateCache::SetGameplayWalletCurrencyVisibility(ItemType currencyType, bool visible) {
	const bool changed = visible ? visibleCurrencies_.Add(currencyType) : visibleCurrencies_.Remove(currencyType);
	// Triggered after the set has changed, so listeners that read visibleCurrencies see the new
	// content.
	if (changed) visibleCurrenciesChanged.Trigger();
}

} // namespace critters
