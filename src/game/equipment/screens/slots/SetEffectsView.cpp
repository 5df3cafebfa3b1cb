/*
 * Turns the sets of the worn items into a list of bonus rows and animates a row that has just
 * become active. EvaluateSetEffects fills the rows from the top and reports a new one; the caller
 * may then hide it with Conceal and let it fly in with Reveal. A reveal makes the list visible
 * without opening it, so the open state is read from touch blocking and not from the alpha.
 * StopMotion brings rows, label and list back to rest from any point of this, and Reveal relies on
 * it.
 */
#include "game/equipment/screens/slots/SetEffectsView.h"

#include "game/events/MouseClickedEvent.h"
#include "game/events/SoundEvents.h"
#include "game/ui/widgets/AsyncImage.h"
#include "game/ui/widgets/UiButton.h"
#include "game/ui/widgets/Visibility.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Rectangle.h"
#include "velmora/engine/ui/Touchable.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {

constexpr Color GlowColor{1, 0.8f, 0.2f, 1};
constexpr double GrowSeconds = 0.4;
constexpr double GrowOvershoot = 2;
constexpr float FlightScale = 1.5f;
constexpr double FlightSeconds = 0.6;
constexpr double ShakeSeconds = 0.4;
constexpr Vector3 ShakeStrength{5, 5, 0};
constexpr int ShakeVibrato = 5;
constexpr float ShakeRandomness = 90;
constexpr double SettleSeconds = 0.3;
constexpr double FlashSeconds = 2;

} // namespace

Tween SetEffectsView::Glow(Graphic& graphic, double seconds) {
	return ColorTo(graphic, GlowColor, seconds).SetLoops(2, true).SetEasing(Easing::InOutQuad);
}

void SetEffectsView::EffectRow::List(Members& m) {
	m("background", background)("icon", icon)("name", name)("value", value);
}

void SetEffectsView::List(Members& m) {
	m("rows", rows)("noSetEffectLabel", noSetEffectLabel)("setEffectTooltip", setEffectTooltip);
	m("setEffectButton", setEffectButton)("setEffectLabelText", setEffectLabelText);
	m("setEffectLabelBg", setEffectLabelBg);
}

void SetEffectsView::OnCreated() {
	HideList();
	// OnPress ignores presses on the button. If such a press closed the list, this click would
	// find it closed and open it again.
	setEffectButton->clicked().Bind(this, [this] { SetVisibility(*setEffectTooltip, !showsList()); });
}

void SetEffectsView::OnEnabled() { presses = MouseClickedEvent::Bind(this, &SetEffectsView::OnPress); }

void SetEffectsView::OnDisabled() { presses->Dispose(); }

// The button itself closes the list when it is released.
void SetEffectsView::OnPress(const Vector3& position) {
	// In its last frame, the view is no longer active, but still bound.
	if (exists() && showsList() && !setEffectButton->object().FindInChildren<Touchable>()->TakesTouch(position.flat()))
		HideList();
}

void SetEffectsView::AddSetIconProvider(
	EquipmentSet::SetEffect setEffect, std::shared_ptr<IAsyncSpriteProvider> provider) {
	setIconProviders[setEffect] = std::move(provider);
}

void SetEffectsView::HideList() { SetVisibility(*setEffectTooltip, false); }

// The alpha cannot tell, since Reveal raises it while the list stays closed.
bool SetEffectsView::showsList() const { return setEffectTooltip->blocksTouches(); }

std::optional<std::size_t> SetEffectsView::EvaluateSetEffects(const std::vector<const EquipmentSet*>& wornPieces) {
	std::size_t filled = 0;
	std::optional<std::size_t> newRow;
	for (auto piece = wornPieces.begin(); piece != wornPieces.end(); ++piece) {
		const EquipmentSet& set = **piece;
		// Sets are compared by address. Only the first piece of a set is handled, so that its
		// bonuses are not counted again for the other pieces.
		const bool isFirstOfSet = std::find(wornPieces.begin(), piece, &set) == piece;
		if (!isFirstOfSet || set.neededAmount <= 0) continue;
		// Integer division drops incomplete sets: with a needed amount of 3, five pieces give one
		// bonus and six give two. The check above keeps the divisor positive.
		auto bonuses = std::ranges::count(wornPieces, &set) / set.neededAmount;
		for (; bonuses > 0 && filled < rows.size(); --bonuses, ++filled) {
			// Must be tested before ShowRow activates the row. A row that stays active and merely
			// changes its set does not count as new.
			if (!rows[filled].background->object().isActiveLocally()) newRow = filled;
			ShowRow(rows[filled], set);
		}
	}
	noSetEffectLabel->SetActive(filled == 0);
	for (std::size_t i = filled; i < rows.size(); ++i) rows[i].background->object().SetActive(false);
	return newRow;
}

void SetEffectsView::ShowRow(const EffectRow& row, const EquipmentSet& set) {
	row.background->object().SetActive(true);
	row.background->SetTint(set.setColor);
	row.icon->SetProvider(setIconProviders[set.setEffect]);
	Localizer::ApplyLocalization(row.name, ToLocalizationDescriptionKey(set.setEffect));
	row.value->SetText(Format("+{0}", set.setValueChange));
}

// Scaling keeps the row active, which EvaluateSetEffects takes as the sign of a filled row.
void SetEffectsView::Conceal(std::size_t row) { rows[row].background->object().transform().SetScale(0); }

void SetEffectsView::Reveal(std::size_t row, const Vector3& origin) {
	// Comes first for two reasons: it may hide the list, which the next step makes visible, and it
	// restores the label's text, which FlashLabel would otherwise save while it still shows the
	// message of the previous flash.
	StopMotion();
	// The list is visible while the label flashes. It does not block touches.
	setEffectTooltip->SetAlpha(1);
	PlayUISoundEvent::Trigger(UiSound::UpgradeSuccess);
	FlyIn(rows[row].background->object(), origin);
	FlashLabel();
}

void SetEffectsView::FlyIn(Object& row, const Vector3& origin) {
	row.transform().SetWorldPosition(origin);
	row.transform().SetScale(0);
	// Growing and moving start together, and the move ends last, at 0.6 seconds. The shake then
	// runs until 1.0 and the row settles to its normal size at 1.3.
	flight = Sequence()
				 .Insert(0, ScaleTo(row, FlightScale, GrowSeconds).SetEasing(Easing::OutBack, GrowOvershoot))
				 .Insert(0, MoveAnchoredTo(*row.transform().rectangle(), {}, FlightSeconds).SetEasing(Easing::OutQuad))
				 .Append(
					 Shake(row, Property::Position, ShakeStrength, ShakeSeconds, ShakeVibrato, ShakeRandomness, false))
				 .Append(ScaleTo(row, 1, SettleSeconds).SetEasing(Easing::OutBack));
}

void SetEffectsView::FlashLabel() {
	restingLabel = setEffectLabelText->text();
	Localizer::ApplyLocalization(setEffectLabelText, "new_bonus_label");
	// Glow takes the time of one direction, so half of the 2 seconds goes to each.
	flash = Glow(*setEffectLabelBg, FlashSeconds / 2).WhenCompleted([this] { EndFlash(); });
}

void SetEffectsView::EndFlash() {
	// Both the end of the flash and StopMotion get here; whichever comes second finds no saved
	// text and leaves the label alone.
	if (!restingLabel) return;
	setEffectLabelText->SetText(*std::exchange(restingLabel, std::nullopt));
	// A list that the player has opened during the flash stays open.
	if (!showsList()) HideList();
}

void SetEffectsView::StopMotion() {
	flight.Kill();
	// Completing the flash, unlike killing it, leaves the background in its original color, since
	// the second loop leads back to it.
	flash.CompleteAndKill();
	EndFlash();
	for (const EffectRow& row : rows) {
		Transform& transform = row.background->object().transform();
		transform.rectangle()->SetAnchoredPosition({});
		transform.SetScale(1);
	}
}

} // namespace critters
