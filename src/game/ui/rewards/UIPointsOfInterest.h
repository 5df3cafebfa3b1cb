#pragma once

#include "game/ui/rewards/UIPositionProviders.h"
#include "velmora/base/Owned.h"

#include <map>

namespace critters {

enum class FeatureType : std::int32_t;

// A registry of the screen positions of UI elements, so that rewards can fly to screens that their code does not know.
// Screens register themselves as providers; the registry holds weak references. Positions that nobody provides are
// zero.
class UIPointsOfInterest : public Owned {
public:
	template<class T>
	using Weak = std::weak_ptr<T>;

	void AssignPartSlotUIPositionProvider(Weak<IPartySlotUIPositionProvider> provider) { partySlots = provider; }
	void AssignCharacterTabUIPositionProvider(Weak<ICharacterTabUIPositionProvider> provider) {
		characterTabs = provider;
	}
	void AssignWalletUIPositionProvider(Weak<IWalletUIPositionProvider> provider) { wallet = provider; }
	void AssignWalletUIPositionProviderOverride(Weak<IWalletUIPositionProvider> provider) { walletOverride = provider; }
	void AssignMenuTabUIPositionProvider(Weak<IMenuTabUIPositionProvider> provider) { menuTabs = provider; }
	void AssignButtonUIPositionProvider(GameplayButtonType buttonType, Weak<IButtonUIPositionProvider> provider);
	void AssignCurrencyUIPositionProviderOverride(ItemType currencyType, Weak<ICurrencyUIPositionProvider> provider);
	// Does nothing if another provider has been registered since.
	void ClearButtonUIPositionProvider(GameplayButtonType buttonType, const IButtonUIPositionProvider* provider);
	void ClearCurrencyUIPositionProviderOverride(ItemType currencyType, const ICurrencyUIPositionProvider* provider);
	bool HasOverrideForCurrency(ItemType currencyType) const;

	Vector3 PartySlotUIPosition(std::int32_t memberIndex) const;
	Vector3 MenuTabPosition(MenuTabType menuTabType) const;
	Vector3 ButtonUIPosition(GameplayButtonType buttonType) const;
	// The equipment tab if it is shown, otherwise the roster's tab in the menu bar.
	Vector3 EquipmentsPosition() const;
	Vector3 WalletCurrencyPosition(ItemType currencyType) const;
	// The position of the button that belongs to a feature.
	Vector3 FeatureUnlockButtonPosition(FeatureType featureType) const;

private:
	std::optional<Vector3> FindMenuTab(MenuTabType menuTabType) const;

	Weak<IPartySlotUIPositionProvider> partySlots;
	Weak<ICharacterTabUIPositionProvider> characterTabs;
	Weak<IWalletUIPositionProvider> wallet;
	Weak<IWalletUIPositionProvider> walletOverride;
	Weak<IMenuTabUIPositionProvider> menuTabs;
	std::map<ItemType, Weak<ICurrencyUIPositionProvider>> currencyOverrides;
	std::map<GameplayButtonType, Weak<IButtonUIPositionProvider>> buttons;
};

} // namespace critters
