#include "game/party/screens/slots/PartySlotsViewController.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/critters/screens/cards/CardLayout.h"
#include "game/critters/screens/cards/PartyCharacterCard.h"
#include "game/critters/screens/cards/PartyCharacterCardViewController.h"
#include "game/data/Economy.h"
#include "game/data/FeatureFlags.h"
#include "game/data/IRemoteConfig.h"
#include "game/features/IUIStateReader.h"
#include "game/party/screens/SharedPopupOptions.h"
#include "game/roster/IPartyProvider.h"
#include "game/roster/IRosterReader.h"
#include "game/roster/RosterService.h"
#include "game/rules/Defines.h"
#include "game/skills/CharacterSkillInformation.h"
#include "game/skills/TargetType.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/PopupPresentationArgs.h"
#include "game/ui/widgets/IClickable.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

namespace {

constexpr double CooldownTime = 5;
constexpr double ShuffleStagger = 0.15;
// Skills number their target positions from 0 to 8, with the caster in the middle.
constexpr std::int32_t CasterPosition = 4;

} // namespace

PartySlotsViewController::PartySlotsViewController(
	std::shared_ptr<IPartyProvider> partyProvider, ViewControllerContext& context)
	: ViewController(context), partyProvider(std::move(partyProvider)) {
	disposables.AddPart(selected);
}

Task<> PartySlotsViewController::OnLoadComplete(CancellationToken) {
	using Self = PartySlotsViewController;
	for (const Ref<PartyCharacterCard>& card : view->partyCharacterCards) {
		card->SetLayout(CardLayout::BasicWithGender);
		cardViewControllers.push_back(Own(viewControllerFactory.CreatePartyCharacterCard(card)));
	}
	disposables.Add({view->onPartyButtonClicked().Bind(this, &Self::OpenPartyManagement),
		view->onSlotSelected().Bind(this, &Self::OnSlotPressed),
		rosterReader.lockedPartySlotsChangedBinder().BindAndInvoke(view.get(), &PartySlotsView::SetLockedSlots),
		partyProvider->partyChangedBinder().BindAndInvoke(this, &Self::OnPartyChanged),
		uiStateCache.selectedSkillBinder().BindAndInvoke(this, &Self::OnSkillSelected)});
	co_return;
}

void PartySlotsViewController::Set(std::int32_t partyMemberIndex) {
	selectedIndex = partyMemberIndex;
	view->SetSelectedCharacter(partyMemberIndex);
	selected.Set(partyProvider->GetPartyMember(partyMemberIndex));
}

Vector3 PartySlotsViewController::GetPartySlotUIPosition(std::int32_t memberIndex) const {
	return view ? view->GetSlotPosition(memberIndex) : Vector3();
}

Ref<IClickable> PartySlotsViewController::GetPartySlotButton(std::int32_t characterIndex) const {
	return view->CardOf(characterIndex).button;
}

void PartySlotsViewController::OnSlotPressed(std::int32_t slot) {
	if (slot >= Defines::MaxPartySlots - rosterReader.lockedPartySlotsChangedBinder().value())
		SharedPopupOptions::PresentSlotPurchaseOption(
			economy, popupFactory, rosterReader, rosterService, false, PopupShowBehavior::None);
	else if (partyProvider->GetPartyMember(slot))
		Set(slot);
	else
		OpenPartyManagement();
}

void PartySlotsViewController::OpenPartyManagement() {
	if (!partyChangesOnCooldown) popupFactory.CreatePartyManagement(resolver.Get<IRosterReader>());
}

void PartySlotsViewController::OnPartyChanged() {
	if (std::exchange(firstSetupDone, true) && remoteConfig.featureFlags().improvedCollectionFtue) {
		const CancellationToken change = partyChange.Replace({disposeToken()});
		CoolDown(change).Forget();
		return ShuffleCards(change).Forget();
	}
	for (std::int32_t slot = 0; const auto& card : cardViewControllers)
		card->SetCharacter(partyProvider->GetPartyMember(slot++));
	Set(0);
}

Task<> PartySlotsViewController::ShuffleCards(CancellationToken cancellation) {
	Set(0);
	const IPartyProvider::Party party = partyProvider->GetParty();
	for (std::size_t slot = 0; slot < party.size(); ++slot) {
		if (cardViewControllers[slot]->SetCharacterShuffle(party[slot])) co_await Delay(ShuffleStagger, cancellation);
	}
}

Task<> PartySlotsViewController::CoolDown(CancellationToken cancellation) {
	partyChangesOnCooldown = true;
	co_await view->SetPartyChangeOnCooldown(CooldownTime, cancellation);
	partyChangesOnCooldown = false;
}

void PartySlotsViewController::OnSkillSelected(const std::shared_ptr<const CharacterSkillInformation>& skill) {
	if (!skill) return;
	if (!HasFlag(skill->target, TargetType::Positional) || skill->positionalTargets.empty()) {
		for (const auto& card : cardViewControllers) card->HidePositionalFrame();
		return;
	}
	const std::vector<std::int32_t> positions = skill->GetTargetPositions();
	for (std::int32_t slot = 0; const auto& card : cardViewControllers) {
		card->SetPositionalFrame(
			std::ranges::count(positions, slot - selectedIndex + CasterPosition) > 0, slot == selectedIndex);
		++slot;
	}
}

} // namespace critters
