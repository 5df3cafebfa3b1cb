/*
 * Shows a party slot by switching between its locked, empty and filled bases, and feeds health and
 * experience into two sliders. The slot's own critter, character_, decides about the bases and the
 * full experience bar, while baseCard holds the critter that is drawn. For a replacement, Shuffle
 * hands the old critter to removedCard, lifts that card away and drops baseCard into its place. It
 * has to run before baseCard gets the new critter, and SetCharacter is then called with
 * handleEmptyLayout false, so that it does not cut the animation short.
 */
#include "game/critters/screens/cards/PartyCharacterCard.h"

#include "game/battle/screens/feedback/SkillUsedTip.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/events/SkillPerformedEvent.h"
#include "game/ui/widgets/AsyncImage.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/motion/ParticleSystem.h"
#include "velmora/engine/ui/Rectangle.h"
#include "velmora/engine/ui/Slider.h"

namespace critters {

namespace {

constexpr double ShuffleDelay = 1; // seconds
constexpr double ShuffleDuration = 0.25;
constexpr double RiseTime = 0.35;
constexpr double DropTime = 0.65;
constexpr float ShuffleHeight = 250;
constexpr float QuarterTurn = 90;

void Replay(ParticleSystem& particles) {
	// Stopped first, so that an effect that is still running starts over.
	particles.Stop();
	particles.Play();
}

void Place(CharacterCardView& card, Vector2 position, float turn, bool shown) {
	card.rectangle()->SetAnchoredPosition(position);
	card.object().transform().SetAngles({0, turn, 0});
	card.SetActive(shown);
}

} // namespace

void PartyCharacterCard::List(Members& m) {
	m("button", button)("baseCard", baseCard)("removedCard", removedCard)("cardCenter", cardCenter);
	m("cardBase", cardBase)("emptyBase", emptyBase)("disabledBase", disabledBase)("selectionBase", selectionBase);
	m("notificationPip", notificationPip)("evolutionLayout", evolutionLayout)("sellLayout", sellLayout);
	m("healthSlider", healthSlider)("xpSlider", xpSlider)("xpBarColor", xpBarColor)("xpBarColorMax", xpBarColorMax);
	m("koOverlay", koOverlay)("koMaterial", koMaterial)("levelUpParticle", levelUpParticle)("xpParticle", xpParticle);
	m("positionalFrame", positionalFrame)("positionalFrameOutline", positionalFrameOutline);
	m("skillUsedTipPrefab", skillUsedTipPrefab)("skillUsedTipHolder", skillUsedTipHolder);
}

void PartyCharacterCard::OnCreated() {
	sellLayout->SetActive(false);
	removedCard->SetActive(false);
	// Read before any shuffle moves the card, since all later positions are derived from it.
	restingPlace = baseCard->rectangle()->anchoredPosition();
}

void PartyCharacterCard::SetAsPurchased() {
	purchased = true;
	disabledBase->SetActive(false);
	emptyBase->SetActive(true);
}

void PartyCharacterCard::SetCharacter(Critter critter, bool handleEmptyLayout) {
	if (handleEmptyLayout) shuffle.CompleteAndKill();
	character_ = std::move(critter);
	// The first UpdateXp for a critter only shows its present value, so it plays no particles.
	xpParticleSkip = true;
	SetKnockedOut(false);
	disabledBase->SetActive(!purchased);
	cardBase->SetActive(purchased && character_);
	if (handleEmptyLayout) emptyBase->SetActive(purchased && !character_);
}

void PartyCharacterCard::SetLayout(CardLayout layout) {
	baseCard->SetCardLayout(layout);
	removedCard->SetCardLayout(layout);
}

void PartyCharacterCard::UpdateMaxHp(float maximum) { healthSlider->SetLimits(0, maximum); }

// Call UpdateMaxHp first: the slider clamps to its limits, and a new maximum does not restore a
// clamped value. The knockout depends on the unclamped value, so 0 and below count.
void PartyCharacterCard::UpdateHp(float current) {
	healthSlider->SetValue(current);
	SetKnockedOut(current <= 0);
}

void PartyCharacterCard::SetKnockedOut(bool knockedOut) {
	koOverlay->SetActive(knockedOut);
	baseCard->cardImage().SetLook(knockedOut ? koMaterial : Look::Normal);
}

bool PartyCharacterCard::isAtMaxLevel() const { return character_ && character_->level() >= character_->maxLevel(); }

void PartyCharacterCard::UpdateMaxXp(std::int64_t maximum) {
	const bool isFull = isAtMaxLevel();
	// At the maximum level the range is 0 to 1 with the value 1, which gives a full bar whatever
	// maximum is passed.
	xpSlider->SetLimits(0, isFull ? 1 : static_cast<float>(maximum));
	xpSlider->fill->SetTint(isFull ? xpBarColorMax : xpBarColor);
	// If the experience was updated before this maximum, the slider has clamped it to the old one.
	if (character_) xpSlider->SetValue(isFull ? 1 : static_cast<float>(character_->currentXp().value()));
}

void PartyCharacterCard::UpdateXp(std::int64_t current) {
	if (!std::exchange(xpParticleSkip, false)) Replay(*xpParticle);
	const bool isFull = isAtMaxLevel();
	xpSlider->SetValue(isFull ? xpSlider->maximum() : static_cast<float>(current));
	xpSlider->fill->SetTint(isFull ? xpBarColorMax : xpBarColor);
}

void PartyCharacterCard::ShowLevelUpParticle() { Replay(*levelUpParticle); }

void PartyCharacterCard::PresentSkillUsedTip(const NewSkillHandler& skill, const SkillPerformedEventArgs& args) {
	skillUsedTipHolder->Clear();
	for (int cast = 0; cast < (args.isMulticast ? 2 : 1); ++cast)
		skillUsedTipPrefab.Instantiate(skillUsedTipHolder.get()).Find<SkillUsedTip>()->Present(skill);
}

void PartyCharacterCard::PrepareShuffle() {
	// Completing a running shuffle puts its cards in their final state before they are placed
	// anew.
	shuffle.CompleteAndKill();
	const Critter leaving = baseCard->characterHandler();
	removedCard->SetCharacter(leaving);
	Place(*removedCard, restingPlace, 0, leaving != nullptr);
	// The new card waits above the slot, hidden and turned edge-on, ready to turn to the front.
	Place(*baseCard, restingPlace + Vector2(0, ShuffleHeight), QuarterTurn, false);
}

void PartyCharacterCard::Shuffle(const Critter& critter) {
	PrepareShuffle();
	const bool isFilled = critter != nullptr;
	// The empty slot appears at once, behind the leaving card. When a critter arrives, emptyBase
	// stays as it is until the end.
	if (!isFilled) emptyBase->SetActive(true);
	// Normally runs twice, in the middle of the sequence and on completion, so it must be
	// repeatable.
	const auto swapCards = [this, isFilled] {
		Place(*removedCard, restingPlace, 0, false);
		removedCard->SetCharacter(nullptr);
		baseCard->SetActive(isFilled);
	};

	// The old card rises from 1.0 to 1.35 s and turns from 1.1 to 1.35 s, so it is edge-on when
	// the cards are swapped. After a pause the new card turns to the front from 1.45 to 1.7 s, and
	// drops from 1.65 to 2.3 s.
	Sequence sequence;
	sequence.AppendPause(ShuffleDelay);
	sequence.Append(MoveAnchoredTo(*removedCard->rectangle(), Axis::Y, restingPlace.y + ShuffleHeight, RiseTime));
	sequence.Join(TurnTo(removedCard->object(), {0, -QuarterTurn, 0}, ShuffleDuration).SetDelay(0.1));
	sequence.AppendCallback(WhileAlive(this, swapCards)).AppendPause(0.1);
	sequence.Append(TurnTo(baseCard->object(), {}, ShuffleDuration));
	sequence.Join(MoveAnchoredTo(*baseCard->rectangle(), Axis::Y, restingPlace.y, DropTime)
			.SetEasing(Easing::OutBack)
			.SetDelay(0.2));
	// Runs even if the animation is cut short, unlike the callbacks in the sequence.
	sequence.WhenCompleted(WhileAlive(this, [this, swapCards, isFilled] {
		swapCards();
		// Also for an empty slot, since SetCharacter switches cardBase but not baseCard. Otherwise
		// the next critter's card could stay hidden.
		baseCard->SetActive(true);
		emptyBase->SetActive(purchased && !isFilled);
	}));
	shuffle = sequence;
}

} // namespace critters
