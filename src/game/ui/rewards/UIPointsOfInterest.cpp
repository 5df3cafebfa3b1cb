/*
 * Finds where on the screen a reward should fly to by asking whichever screen has registered for
 * that element. A lookup locks a weak reference, calls the provider and turns a missing provider,
 * an empty answer or an exception into a fallback: another provider where the code names one,
 * otherwise the zero vector. Callers can't tell that zero from a real position at the origin.
 */
#include "game/ui/rewards/UIPointsOfInterest.h"

#include "game/features/FeatureUnlockInformation.h"
#include "game/logging/AppLogger.h"
#include "game/rules/MenuTabType.h"

namespace critters {

namespace {

// The provider may have been disposed, or its view may lack the element. A reward animation must not fail because of
// that.
template<class Provider, class Question, class... Arguments>
std::optional<Vector3> Ask(const std::weak_ptr<Provider>& weak, Question question, Arguments... arguments) {
	try {
		// The locked pointer keeps the provider alive until the call has returned. The question
		// may return a Vector3 or an optional one, as both convert to the result type.
		if (const auto provider = weak.lock()) return ((*provider).*question)(arguments...);
	} catch (const std::exception&) {
	}
	return std::nullopt;
}

template<class Key, class Provider>
std::weak_ptr<Provider> Find(const std::map<Key, std::weak_ptr<Provider>>& providers, Key key) {
	const auto found = providers.find(key);
	return found == providers.end() ? std::weak_ptr<Provider>() : found->second;
}

} // namespace

void UIPointsOfInterest::AssignButtonUIPositionProvider(
	GameplayButtonType buttonType, Weak<IButtonUIPositionProvider> provider) {
	buttons[buttonType] = std::move(provider);
}

void UIPointsOfInterest::AssignCurrencyUIPositionProviderOverride(
	ItemType currencyType, Weak<ICurrencyUIPositionProvider> provider) {
	currencyOverrides[currencyType] = std::move(provider);
}

void UIPointsOfInterest::ClearButtonUIPositionProvider(
	GameplayButtonType buttonType, const IButtonUIPositionProvider* provider) {
	// The comparison keeps a closing screen from removing its successor's entry. An expired entry
	// locks to null, so it doesn't match a live provider and stays in the map; lookups treat it
	// like a missing one, and the next assignment replaces it.
	if (Find(buttons, buttonType).lock().get() == provider) buttons.erase(buttonType);
}

void UIPointsOfInterest::ClearCurrencyUIPositionProviderOverride(
	ItemType currencyType, const ICurrencyUIPositionProvider* provider) {
	if (Find(currencyOverrides, currencyType).lock().get() == provider) currencyOverrides.erase(currencyType);
}

bool UIPointsOfInterest::HasOverrideForCurrency(ItemType currencyType) const {
	return !Find(currencyOverrides, currencyType).expired();
}

Vector3 UIPointsOfInterest::PartySlotUIPosition(std::int32_t memberIndex) const {
	return Ask(partySlots, &IPartySlotUIPositionProvider::GetPartySlotUIPosition, memberIndex).value_or(Vector3());
}

// Stays optional so that EquipmentsPosition can tell a missing tab from one at zero.
std::optional<Vector3> UIPointsOfInterest::FindMenuTab(MenuTabType menuTabType) const {
	return Ask(menuTabs, &IMenuTabUIPositionProvider::GetMenuTabPosition, menuTabType);
}

Vector3 UIPointsOfInterest::MenuTabPosition(MenuTabType menuTabType) const {
	return FindMenuTab(menuTabType).value_or(Vector3());
}

Vector3 UIPointsOfInterest::ButtonUIPosition(GameplayButtonType buttonType) const {
	return Ask(Find(buttons, buttonType), &IButtonUIPositionProvider::GetButtonUIPosition).value_or(Vector3());
}

Vector3 UIPointsOfInterest::EquipmentsPosition() const {
	if (const auto tab = Ask(characterTabs, &ICharacterTabUIPositionProvider::GetEquipmentsTabUIPosition)) return *tab;
	if (const auto roster = FindMenuTab(MenuTabType::Roster)) return *roster;
	AppLogger::Error("Missing equipment UI position provider");
	return {};
}

Vector3 UIPointsOfInterest::WalletCurrencyPosition(ItemType currencyType) const {
	if (const auto own = Ask(Find(currencyOverrides, currencyType), &ICurrencyUIPositionProvider::CurrencyUIPosition))
		return *own;
	// The choice depends only on whether the override is alive. If a live override throws, the
	// result is zero; the ordinary wallet is not asked as a second attempt.
	const auto& bar = walletOverride.expired() ? wallet : walletOverride;
	return Ask(bar, &IWalletUIPositionProvider::CurrencyUIPosition, currencyType).value_or(Vector3());
}

Vector3 UIPointsOfInterest::FeatureUnlockButtonPosition(FeatureType featureType) const {
	// A feature without a case gives zero and logs nothing, so a new feature that has a button
	// needs its own case.
	switch (featureType) {
	case FeatureType::Dungeons: return MenuTabPosition(MenuTabType::Dungeon);
	case FeatureType::Breeding: return MenuTabPosition(MenuTabType::Breed);
	case FeatureType::Training: return MenuTabPosition(MenuTabType::Train);
	case FeatureType::Gears: return MenuTabPosition(MenuTabType::Roster);
	case FeatureType::Map: return MenuTabPosition(MenuTabType::Map);
	case FeatureType::SpeedButton: return ButtonUIPosition(GameplayButtonType::SpeedUp);
	case FeatureType::CritterDex: return ButtonUIPosition(GameplayButtonType::Dex);
	case FeatureType::DailyQuests: return ButtonUIPosition(GameplayButtonType::Quests);
	case FeatureType::AutoCapture: return ButtonUIPosition(GameplayButtonType::AutoCapture);
	default: return {};
	}
}

} // namespace critters
