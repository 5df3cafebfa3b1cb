#pragma once

#include "base/collections/OrderedSet.h"
#include "base/events/BindableEvent.h"
#include "game/rules/MenuTabType.h"
#include "game/wallet/ItemType.h"

#include <cstdint>
#include <memory>

struct CharacterSkillInformation;

ENUM(UpgradeTab, Undefined, Rank, Level, Skill);

// How the training popup opens next.
struct UpgradeTabArguments {
	bool autoSelectCharacter = false;
	UpgradeTab targetTab{};
};

// Which parts of the interface the player may use at the moment, and what screens leave for each other.
class IUIStateReader {
public:
	using Skill = std::shared_ptr<const CharacterSkillInformation>;

	virtual ~IUIStateReader() = default;

	// True while the tab is not locked. The Train tab follows crittersRemovalEnabled instead.
	virtual IEventBinder<bool>& GetAvailabilityBinder(MenuTabType tabType) const = 0;
	// As last selected among a critter's skills; may be null.
	virtual IEventBinder<Skill>& selectedSkillBinder() const = 0;
	virtual IEventBinder<bool>& crittersRemovalEnabled() const = 0;
	virtual IEventBinder<bool>& dungeonLeaveEnabled() const = 0;
	virtual IEventBinder<bool>& equipmentSellEnabled() const = 0;
	virtual IEventBinder<bool>& questsEnabled() const = 0;
	virtual IEventBinder<bool>& defeatedPopupPresentationEnabled() const = 0;
	// The world is drawn while this is below 1.
	virtual IEventBinder<std::int32_t>& gameplayRenderingDisabledCount() const = 0;
	virtual UpgradeTabArguments upgradeTabArguments() const = 0;
	// What the wallet shows while no popup chooses.
	virtual const OrderedSet<ItemType>& visibleCurrencies() const = 0;
	virtual IEventBinder<>& gameplayVisibleCurrenciesChanged() const = 0;
};
