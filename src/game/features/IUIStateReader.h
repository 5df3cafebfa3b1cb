#pragma once

#include "game/rules/MenuTabType.h"
#include "game/wallet/ItemType.h"
#include "velmora/base/collections/OrderedSet.h"
#include "velmora/base/events/BindableEvent.h"

#include <cstdint>
#include <memory>

namespace critters {

struct CharacterSkillInformation;

ENUM(UpgradeTab, Undefined, Rank, Level, Skill);

// With which tab and critter the training popup opens next.
struct UpgradeTabArguments {
	bool autoSelectCharacter = false;
	UpgradeTab targetTab{};
};

// Read access to the state of the interface: which parts the player can use at the moment, and what screens pass to
// each other.
class IUIStateReader {
public:
	using Skill = std::shared_ptr<const CharacterSkillInformation>;

	virtual ~IUIStateReader() = default;

	// True while the tab is unlocked. The Train tab follows crittersRemovalEnabled instead.
	virtual IEventBinder<bool>& GetAvailabilityBinder(MenuTabType tabType) const = 0;
	// The skill that is selected on a critter's skill tab; may be null.
	virtual IEventBinder<Skill>& selectedSkillBinder() const = 0;
	virtual IEventBinder<bool>& crittersRemovalEnabled() const = 0;
	virtual IEventBinder<bool>& dungeonLeaveEnabled() const = 0;
	virtual IEventBinder<bool>& equipmentSellEnabled() const = 0;
	virtual IEventBinder<bool>& questsEnabled() const = 0;
	virtual IEventBinder<bool>& defeatedPopupPresentationEnabled() const = 0;
	// The game world is rendered while this is 0.
	virtual IEventBinder<std::int32_t>& gameplayRenderingDisabledCount() const = 0;
	virtual UpgradeTabArguments upgradeTabArguments() const = 0;
	// The currencies that the wallet shows while no popup sets its own.
	virtual const OrderedSet<ItemType>& visibleCurrencies() const = 0;
	virtual IEventBinder<>& gameplayVisibleCurrenciesChanged() const = 0;
};

} // namespace critters
