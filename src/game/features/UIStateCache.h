/*
 * Holds in memory which parts of the interface are usable, and passes small pieces of state
 * between screens. Writers call the setters, which store a value in an event; readers bind to the
 * same event through the const getters. Tab locks all go through SetLockState, and rendering is
 * switched off by counted tokens rather than by a flag. The upgrade tab arguments are the
 * exception: they are a plain value without an event, so a reader has to ask for them.
 */
#pragma once

#include "game/features/IUIStateReader.h"
#include "game/features/IUIStateWriter.h"
#include "game/requests/BaseCache.h"
#include "game/rules/MenuTabType.h"
#include "game/wallet/ItemType.h"
#include "velmora/base/collections/OrderedMap.h"

#include <cstdint>
#include <memory>

namespace critters {

// The state of the interface, which is not saved. Everything is available when the game starts. Feature unlocks then
// lock what the player has not reached, and tutorials what would distract from them.
class UIStateCache : public BaseCache, public IUIStateWriter {
public:
	UIStateCache();

	IEventBinder<bool>& GetAvailabilityBinder(MenuTabType tabType) const override;
	IEventBinder<Skill>& selectedSkillBinder() const override { return selectedSkill; }
	IEventBinder<bool>& crittersRemovalEnabled() const override { return canRemoveCritters; }
	IEventBinder<bool>& dungeonLeaveEnabled() const override { return canLeaveDungeon; }
	IEventBinder<bool>& equipmentSellEnabled() const override { return canSellEquipment; }
	IEventBinder<bool>& questsEnabled() const override { return showsQuests; }
	IEventBinder<bool>& defeatedPopupPresentationEnabled() const override { return showsDefeatPopup; }
	IEventBinder<std::int32_t>& gameplayRenderingDisabledCount() const override { return renderingDisabledCount; }
	UpgradeTabArguments upgradeTabArguments() const override { return upgradeTabArguments_; }
	// Returns the live set, not a copy. It changes with SetGameplayWalletCurrencyVisibility, so
	// don't hold an iterator over it across that call.
	const OrderedSet<ItemType>& visibleCurrencies() const override { return visibleCurrencies_; }
	IEventBinder<>& gameplayVisibleCurrenciesChanged() const override { return visibleCurrenciesChanged; }

	void SetShopLockState(bool locked) override { SetLockState(MenuTabType::Shop, locked); }
	void SetDexLockState(bool locked) override { SetLockState(MenuTabType::Dex, locked); }
	void SetMapLockState(bool locked) override { SetLockState(MenuTabType::Map, locked); }
	void SetBreedLockState(bool locked) override { SetLockState(MenuTabType::Breed, locked); }
	void SetDungeonsLockState(bool locked) override { SetLockState(MenuTabType::Dungeon, locked); }
	// Forwards to SetRosterMenuLocked, so both calls write one value and no separate lock is
	// remembered. If one caller locks the tab and the other then unlocks it, the tab is open.
	void SetDungeonsRosterLockState(bool locked) override { SetRosterMenuLocked(locked); }
	void SetRosterMenuLocked(bool locked) override { SetLockState(MenuTabType::Roster, locked); }
	void SetCritterRemovalEnabled(bool enabled) override { canRemoveCritters.Set(enabled); }
	void SetEquipmentSellEnabled(bool enabled) override { canSellEquipment.Set(enabled); }
	void SetQuestsEnabled(bool enabled) override { showsQuests.Set(enabled); }
	void SetDungeonLeaveEnabled(bool enabled) override { canLeaveDungeon.Set(enabled); }
	void SetDefeatPopupPresentationEnabled(bool enabled) override { showsDefeatPopup.Set(enabled); }
	void SetSelectedSkill(Skill skillInfo) override { selectedSkill.Set(std::move(skillInfo)); }
	// Overwrites the earlier arguments. Reading them does not reset them, so they stay until the
	// next call.
	void SetUpgradeTabArguments(UpgradeTabArguments arguments) override { upgradeTabArguments_ = arguments; }
	[[nodiscard]] Token DisableGameplayRendering() override;
	void SetGameplayWalletCurrencyVisibility(ItemType currencyType, bool visible) override;

private:
	// Takes a lock but stores availability, its opposite: locked = true sets the tab's event to
	// false.
	void SetLockState(MenuTabType tabType, bool locked);
	// Adds the change to the count: 1 when a token is handed out, -1 when it is disposed. With two
	// tokens out, disposing one takes the count from 2 to 1, and rendering stays off.
	void CountRenderingRequests(std::int32_t change);

	OrderedMap<MenuTabType, std::shared_ptr<BindableEvent<bool>>> tabAvailabilityMap;
	OrderedSet<ItemType> visibleCurrencies_;
	UpgradeTabArguments upgradeTabArguments_;
	// The events are mutable because the const getters hand them out as non-const binders. The tab
	// events need no such mark, as the map holds pointers to them.
	mutable BindableEvent<Skill> selectedSkill;
	mutable BindableEvent<bool> canRemoveCritters{false, true};
	mutable BindableEvent<bool> canLeaveDungeon{false, true};
	mutable BindableEvent<bool> canSellEquipment{false, true};
	mutable BindableEvent<bool> showsQuests{false, true};
	mutable BindableEvent<bool> showsDefeatPopup{false, true};
	mutable BindableEvent<std::int32_t> renderingDisabledCount;
	mutable BindableEvent<> visibleCurrenciesChanged;
};

} // namespace critters
