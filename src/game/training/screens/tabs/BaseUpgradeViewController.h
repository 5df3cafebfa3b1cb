#pragma once

#include "base/events/Disposables.h"
#include "engine/scene/Ref.h"
#include "game/critters/UpgradeOffering.h"
#include "game/training/screens/offerings/IUpgradeSelectionHandler.h"

#include <array>

class BaseUpgradeView;
class Economy;
class IBrokerReader;
class IconCacheProvider;
class IRosterReader;
class IToastFactory;
class PopupFactory;
class RosterService;

// What stands in the six slots; an empty slot has a null offering.
using UpgradeOfferings = std::array<UpgradeOffering, 6>;

// What the tabs of one training popup share.
struct UpgradeTabContext {
	const Economy& economy;
	RosterService& rosterService;
	IRosterReader& rosterCache;
	IBrokerReader& broker;
	IToastFactory& toastFactory;
	PopupFactory& popupFactory;
	std::shared_ptr<IconCacheProvider> icons;
	std::shared_ptr<UpgradeOfferings> offerings;
};

// One tab of the training popup. It moves offerings into and out of the slots and refuses those that no tab takes; each
// tab adds its own limits, its preview and its request. It is bound from Present until Unbind.
class BaseUpgradeViewController : public Owned, public IUpgradeSelectionHandler, public IDisposable {
public:
	using Critter = std::shared_ptr<NewCharacterHandler>;

	// Empties the slots.
	virtual void Present(Critter critter);
	virtual void Unbind() { bindings.Dispose(); }
	void Dispose() final { Unbind(); }

	bool CanSelectOffering(const UpgradeOffering& offering) override;
	void Select(const UpgradeOffering& offering) override;
	bool IsSelected(const UpgradeOffering& offering) const final { return SlotOf(offering) < offerings.size(); }

protected:
	BaseUpgradeViewController(Ref<BaseUpgradeView> view, UpgradeTabContext context)
		: context(std::move(context)), offerings(*this->context.offerings), baseView(view) {}

	// The button was pressed.
	virtual void Upgrade() = 0;
	// Calls the function now, and whenever the battle behind the popup gives the critter experience.
	void FollowExperience(const std::function<void()>& update);

	// Always false, after it has told the player why.
	bool Refuse(const std::string& toastKey, const std::vector<std::string>& tokens = {}) const;
	// When the coins do not suffice, it offers more.
	bool CanAfford(std::int64_t cost) const;
	// The number of slots when there is none.
	std::size_t SlotOf(const UpgradeOffering& offering) const;
	std::size_t firstEmptySlot() const { return SlotOf({}); }
	std::vector<UpgradeOffering> placedOfferings() const;
	std::int32_t placedCount() const { return static_cast<std::int32_t>(placedOfferings().size()); }

	const UpgradeTabContext context;
	UpgradeOfferings& offerings;
	Critter selectedCharacter;
	Disposables bindings;

private:
	const Ref<BaseUpgradeView> baseView;
};
