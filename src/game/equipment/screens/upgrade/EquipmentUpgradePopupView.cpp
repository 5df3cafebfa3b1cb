/*
 * Presents an item's upgrade offer and plays the animation of an attempt. Setup fills the whole
 * popup and is also what returns it to a usable state after an attempt. The two sequence tasks
 * raise flags, trigger a clip and wait until events in that clip lower the flags again. The
 * controller has to run the starting sequence first, then the result sequence, then Setup.
 */
#include "game/equipment/screens/upgrade/EquipmentUpgradePopupView.h"

#include "game/critters/screens/information/RarityTag.h"
#include "game/equipment/EquipmentBalanceManager.h"
#include "game/equipment/EquipmentHandler.h"
#include "game/equipment/screens/cards/EquipmentCard.h"
#include "game/equipment/screens/cards/EquipmentDetailsPopupView.h"
#include "game/equipment/screens/details/EquipmentTexts.h"
#include "game/rules/Defines.h"
#include "game/ui/widgets/UiButton.h"
#include "game/wallet/ItemType.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/motion/Animator.h"
#include "velmora/engine/motion/ParticleSystem.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/tasks/Waits.h"
#include "velmora/engine/text/Label.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {

struct ParticleSound {
	UiSound sound;
	float pitch;
	bool lowVolume;
};

// Indexed by particle effect: three hits of rising pitch, then the two outcomes.
constexpr std::array<ParticleSound, 5> ParticleSounds{{
	{UiSound::UpgradeHit, 0.9f, true},
	{UiSound::UpgradeHit, 1, true},
	{UiSound::UpgradeHit, 1.1f, true},
	{UiSound::UpgradeSuccess, 1, true},
	{UiSound::UpgradeFail, 1, false},
}};

} // namespace

void EquipmentUpgradePopupView::List(Members& m) {
	BaseAnimatedPopupView::List(m);
	m("closeButton", closeButton)("upgradeButton", upgradeButton)("itemTypeLabel", itemTypeLabel);
	m("itemRarityLabel", itemRarityLabel)("itemSetLabel", itemSetLabel)("upgradeChanceLabel", upgradeChanceLabel);
	m("barTextLabel", barTextLabel)("equipmentCard", equipmentCard)("animator", animator)("particles", particles);
	m("progressBar", progressBar)("subEffects", subEffects);
}

void EquipmentUpgradePopupView::ListOperations(Operations& operations) {
	using Self = EquipmentUpgradePopupView;
	// These names are the link to the events in the animation clips. If a name stops matching, its
	// flag is never lowered and the sequence that waits for it does not finish.
	operations("OnStartMotionEnd", this, &Self::OnStartMotionEnd)("OnResultMotionEnd", this, &Self::OnResultMotionEnd);
	operations("UpgradeResultRevealed", this, &Self::UpgradeResultRevealed)("PlayParticle", this, &Self::PlayParticle);
}

void EquipmentUpgradePopupView::OnCreated() {
	BaseAnimatedPopupView::OnCreated();
	// The animator runs only during an attempt, from the starting sequence to the end of the
	// result sequence.
	animator->SetEnabled(false);
	// Taken before the first attempt, so that Setup can restore it after the clips have played.
	originalBarColor = progressBar->tint();
}

void EquipmentUpgradePopupView::Setup(const std::shared_ptr<EquipmentHandler>& equipment,
	const EquipmentBalanceManager& balance, const LocalizedString& upgradeChance, std::int64_t upgradeCost,
	PlaySound playSound) {
	playUISoundAction = std::move(playSound);
	const ICharacterEquipmentInstance& item = *equipment->equipmentInstance();
	Localizer::ApplyLocalization(itemTypeLabel, ToLocalizationKey(item.equipmentType()));
	Localizer::ApplyLocalization(itemSetLabel, ToLocalizationNameKey(item.set()));
	Localizer::ApplyLocalization(upgradeChanceLabel, upgradeChance);
	const std::string mainEffect = Localizer::Localize(ToLocalizationKey(item.mainEffect()));
	// An attempt replaces this text with its outcome, so it has to be written again each time. A
	// value of 12 reads as the effect's name followed by +12.
	barTextLabel->SetText(Format("{0} +{1}", mainEffect, balance.GetMainStatValue(item)));
	itemRarityLabel->Show(item.rarity());
	equipmentCard->Setup(equipment);
	EquipmentTexts::ShowSecondaryEffects(subEffects, item, balance);

	// At the maximum level the bar is full, the chance is hidden and the button is disabled with a
	// label instead of a price. One level below, the bar is empty and the upgrade is offered.
	const bool canUpgrade = item.level() < Defines::MaxEquipmentLevel;
	progressBar->SetTint(originalBarColor);
	progressBar->SetFillAmount(canUpgrade ? 0 : 1);
	upgradeChanceLabel->object().SetActive(canUpgrade);
	SetUpgradeOffered(canUpgrade);
	if (!canUpgrade) return upgradeButton->SetText(Localizer::Localize("max_level_label"));
	upgradeButton->SetTextWithAmount(
		Localizer::Localize("upgrade_label"), upgradeCost, UIButtonIcon::Coin, ToColor(ItemType::SoftCurrency));
}

void EquipmentUpgradePopupView::SetUpgradeOffered(bool offered) {
	upgradeButton->SetInteractable(offered);
	upgradeButton->SetButtonStyle(offered ? UIButtonStyle::Action : UIButtonStyle::Disabled);
}

Task<> EquipmentUpgradePopupView::PlayUpgradeStartingSequence(CancellationToken cancellation) {
	// Raised before the trigger, so an event from the clip cannot be overwritten by a late
	// assignment.
	animatingStart = true;
	animator->SetEnabled(true);
	animator->SetTrigger("Start");
	co_await WaitUntil([this] { return !animatingStart; }, cancellation);
}

Task<> EquipmentUpgradePopupView::PlayUpgradeSequence(bool success, CancellationToken cancellation) {
	// Two flags, because the outcome is revealed partway through the clip: the first wait ends at
	// the reveal and lets the text change, the second lasts until the clip ends.
	animatingResult = waitingResult = true;
	animator->SetEnabled(true);
	animator->SetTrigger(success ? "Success" : "Fail");
	// The button stays disabled after this task too, until Setup decides whether another upgrade
	// is possible.
	SetUpgradeOffered(false);
	co_await WaitUntil([this] { return !waitingResult; }, cancellation);
	Localizer::ApplyLocalization(barTextLabel, success ? "success_label" : "failed_label");
	co_await WaitUntil([this] { return !animatingResult; }, cancellation);
	animator->SetEnabled(false);
}

void EquipmentUpgradePopupView::PlayParticle(std::int32_t particleIndex) {
	// A negative index turns into a huge unsigned value, so the two bounds checks below reject it
	// as well.
	const auto index = static_cast<std::size_t>(particleIndex);
	if (index < ParticleSounds.size()) {
		const auto& [sound, pitch, lowVolume] = ParticleSounds[index];
		// Needs the function passed to Setup, as calling an empty std::function throws.
		playUISoundAction(sound, pitch, lowVolume);
	}
	// Sounds and particles are checked separately, since the lists may differ in length. Index 5
	// has no sound but still plays a sixth particle effect if there is one.
	if (index >= particles.size()) return;
	// Stopping first restarts an effect that is still running from an earlier hit.
	particles[index]->Stop();
	particles[index]->Play();
}

} // namespace critters
