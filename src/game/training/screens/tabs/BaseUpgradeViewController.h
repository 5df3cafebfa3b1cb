#pragma once

#include "game/critters/UpgradeOffering.h"
#include "game/training/screens/offerings/IUpgradeSelectionHandler.h"
#include "velmora/base/events/Disposables.h"
#include "velmora/engine/scene/Ref.h"

#include <array>

namespace critters {

class BaseUpgradeView;
class Economy;
class IBrokerReader;
class IconCacheProvider;
class IRosterReader;
class IToastFactory;
class PopupFactory;
class RosterService;

// The offerings in the six slots; null offerings for the empty ones.
using UpgradeOfferings = std::array<UpgradeOffering, 6>;

// The objects that the tabs of a training popup share.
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

// A tab of the training popup. It moves offerings into and out of the slots, and refuses those that no tab accepts.
// Derived classes add their own limits, their preview and their request. A tab is active from Present until Unbind.
class BaseUpgradeViewController : public Owned, public IUpgradeSelectionHandler, public IDisposable {
public:
	using Critter = std::shared_ptr<NewCharacterHandler>;

	// Also empties the slots.
	virtual void Present(Critter critter);
	virtual void Unbind() { bindings.Dispose(); }
	void Dispose() final { Unbind(); }

	bool CanSelectOffering(const UpgradeOffering& offering) override;
	void Select(const UpgradeOffering& offering) override;
	bool IsSelected(const UpgradeOffering& offering) const final { return SlotOf(offering) < offerings.size(); }

protected:
	BaseUpgradeViewController(Ref<BaseUpgradeView> view, UpgradeTabContext context)
		: context(std::move(context)), offerings(*this->context.offerings), baseView(view) {}

	// Called when the upgrade button is pressed, and the player agrees to lose the relics that offered critters wear.
	virtual void Upgrade() = 0;
	// Calls the function now and each time the critter gains experience in the battle behind the popup.
	void FollowExperience(const std::function<void()>& update);

	// Shows the reason in a toast. Always returns false.
	bool Refuse(const std::string& toastKey, const std::vector<std::string>& tokens = {}) const;
	// If the player holds too few coins, it also offers to get more.
	bool CanAfford(std::int64_t cost) const;
	// The number of slots when the offering is not in any.
	std::size_t SlotOf(const UpgradeOffering& offering) const;
	std::size_t firstEmptySlot() const { return SlotOf({}); }
	std::vector<UpgradeOffering> placedOfferings() const;
	std::int32_t placedCount() const { return static_cast<std::int32_t>(placedOfferings().size()); }

	const UpgradeTabContext context;
	UpgradeOfferings& offerings;
	Critter selectedCharacter;
	Disposables bindings;

private:
	void UpgradeOnceSure();

	const Ref<BaseUpgradeView> baseView;
};

} // namespace critters
