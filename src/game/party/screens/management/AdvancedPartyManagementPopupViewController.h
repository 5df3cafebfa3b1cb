#pragma once

#include "game/party/screens/management/PartyManagementPopupViewController.h"

#include <array>

namespace critters {

// Party management while the feature flag ImprovedCollectionFtue is on. Its cards show current health and experience,
// and a critter that is still healing cannot join.
class AdvancedPartyManagementPopupViewController : public PartyManagementPopupViewController {
public:
	NAMED(AdvancedPartyManagementPopupViewController);
	AdvancedPartyManagementPopupViewController(
		std::shared_ptr<IPartyProvider> partyProvider, ViewControllerContext& context)
		: PartyManagementPopupViewController(std::move(partyProvider), context) {}

	std::string viewAddress() const override { return "AdvancedPartyManagementPopupView"; }

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	bool listenToPartyChanges() const override { return false; }
	bool Admits(const Critter& critter) override;
	GridLayout gridLayout() const override { return {{180, 220}, {15, 15}, {15, 15}}; }
	std::shared_ptr<CharacterCardViewController> MakeCard() override;
	void ShowOnCard(CharacterCardViewController& card, const CharacterGridData& entry) override;
	bool bouncesUnchangedCards() const override { return false; }
	void BindCharacterToPartySlot(std::size_t slot, const Critter& critter) override;
	virtual void OnCharactersHealed();

	std::array<Disposables, std::tuple_size_v<IPartyProvider::Party>> partySlotsDisposables;
};

// A variant in which a healing critter can join. The game does not use it at the moment.
class AutoSwapPartyManagementPopupViewController final : public AdvancedPartyManagementPopupViewController {
public:
	NAMED(AutoSwapPartyManagementPopupViewController);
	AutoSwapPartyManagementPopupViewController(
		std::shared_ptr<IPartyProvider> partyProvider, ViewControllerContext& context)
		: AdvancedPartyManagementPopupViewController(std::move(partyProvider), context) {}

	std::string viewAddress() const override { return "AutoSwapPartyManagementPopupView"; }

private:
	bool Admits(const Critter&) override { return true; }
	bool bouncesUnchangedCards() const override { return true; }
	void OnCharactersHealed() override {}
};

} // namespace critters
