/*
 * Draws a species as a square with its baby, its adult, its rarity and a reward that may be
 * waiting. A layout sets the whole square from a DexEntryState, after which the reward can be
 * faded out or the baby presented with an animation. The tweens are members because these steps
 * interrupt each other: each one kills the running tween of a part before it changes that part.
 * Taps go out as events, either from the square's own buttons or through Press.
 */
#include "game/dex/screens/critters/DexSquareView.h"

#include "game/campaign/AreaData.h"
#include "game/critters/CharacterInformation.h"
#include "game/critters/screens/presenter/RarityParticles.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/widgets/AsyncImage.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/base/random/Random.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/motion/ParticleSystem.h"
#include "velmora/engine/picture/Group.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/tasks/Waits.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/Button.h"

namespace critters {

namespace {

constexpr Color UnknownRarityColor = Color::Of(0xE2D3BB);
// 3% narrower and 3% taller, so the area of the picture hardly changes.
constexpr Vector3 BreathScale{0.97f, 1.03f, 1};
// In seconds.
constexpr double BreathTime = 1.6;
constexpr double RewardFadeInTime = 0.2;
constexpr double RewardFadeOutTime = 0.75;
constexpr double BabyGlowTime = 1;
// The pause between revealing the baby and fading in its reward.
constexpr double BabyAdmiringTime = 0.8;

// Keeps the alpha, which the image animates itself.
void Paint(AsyncImage& picture, bool inColor, const Color& silhouette) {
	picture.SetLook(inColor ? Look::Normal : Look::Silhouette);
	picture.SetTint((inColor ? Color::White : silhouette).WithAlpha(picture.alpha()));
}

void SetBreathing(Tween& breath, Object& picture, bool breathes, float slowest, float fastest) {
	// A generator of its own: animations must not change the sequence of the game's random numbers.
	RandomEngine random;
	// The old tween has to stop before the scale is reset, or it would go on changing the scale.
	breath.Kill();
	picture.transform().SetScale(1);
	if (!breathes) return;
	// One breath goes there and back, so each way takes half the time, 0.8 seconds. A time scale
	// of 1.15 shortens the whole breath from 1.6 to about 1.39 seconds.
	breath = ScaleTo(picture, BreathScale, BreathTime / 2);
	breath.SetEasing(Easing::InOutSine).SetLoops(-1, true).SetTimeScale(random.Range(slowest, fastest));
}

} // namespace

void DexSquareView::List(Members& m) {
	m("babyImage", babyImage)("adultImage", adultImage)("backgroundImage", backgroundImage);
	m("rarityImage", rarityImage)("rarityRim", rarityRim)("idText", idText)("collectButton", collectButton);
	m.Optional("moreInfoButton", moreInfoButton)("rewardToCollectGroup", rewardToCollectGroup);
	m("discoveredPanel", discoveredPanel)("undiscoveredPanel", undiscoveredPanel)("x2Text", x2Text);
	m("rewardIcon", rewardIcon)("undiscoveredSpeciesColor", undiscoveredSpeciesColor);
	m("undiscoveredAdultColor", undiscoveredAdultColor)("babyMotionParticles", babyMotionParticles);
}

void DexSquareView::OnCreated() {
	collectButton->clicked().Bind(this, [this] { collectReward.Trigger(); });
	if (moreInfoButton) moreInfoButton->clicked().Bind(this, [this] { showMoreInfo.Trigger(); });
}

void DexSquareView::LayoutWithCharacterData(
	Species species, const DexEntryState& state, const AreaData* area, IconCacheProvider& icons, bool animate) {
	character_ = std::move(species);
	// A glow left over from a presentation would go on tinting the baby after the new colours are
	// set.
	babyGlow.Kill();
	babyImage->SetProvider(icons.GetCharacterIcon(character_->id, CharacterAge::Baby));
	adultImage->SetProvider(icons.GetCharacterIcon(character_->id, CharacterAge::Adult));
	// Without an area, the square keeps the background it has.
	if (area) backgroundImage->SetProvider(icons.GetIcon(area->dexBackgroundSpriteAdress));
	// Pads the number to three digits, so 7 becomes "007".
	idText->SetText(Format("{0:D3}", character_->dexNumber));

	const bool isDiscovered = state.isDiscovered();
	discoveredPanel->SetActive(isDiscovered);
	undiscoveredPanel->SetActive(!isDiscovered);
	// An undiscovered species has both ages in one colour. Once one age is caught, the other takes
	// the second colour.
	const Color& silhouette = isDiscovered ? undiscoveredAdultColor : undiscoveredSpeciesColor;
	Paint(*babyImage, state.caughtBaby, silhouette);
	Paint(*adultImage, state.caughtAdult, silhouette);
	rarityImage->SetTint(isDiscovered ? ToColor(character_->rarity) : UnknownRarityColor);
	rarityRim->SetTint(rarityImage->tint());
	SetAnimationEnabled(animate && state.caughtBaby, animate && state.caughtAdult);
	ShowReward(state);
}

void DexSquareView::ShowReward(const DexEntryState& state) {
	// A fade-out from DisableReward may still be running and would lower the alpha of a reward
	// that has just appeared.
	rewardFade.Kill();
	rewardToCollectGroup->object().SetActive(state.hasRewardToCollect());
	if (!state.hasRewardToCollect()) return;
	// Undoes DisableReward, which may have run for the species shown before.
	collectButton->SetInteractable(true);
	rewardFade = FadeTo(*rewardToCollectGroup, 1, RewardFadeInTime);
	// Shown only if the rewards of both ages are waiting.
	x2Text->SetActive(state.babyRewardWaits() && state.adultRewardWaits());
}

void DexSquareView::DisableReward() {
	// The button stops reacting at once, while the group stays active until its fade has ended.
	collectButton->SetInteractable(false);
	rewardFade.Kill();
	rewardFade = FadeTo(*rewardToCollectGroup, 0, RewardFadeOutTime);
	// The square can be destroyed during the fade, so the callback runs only while it is alive.
	rewardFade.WhenCompleted(WhileAlive(this, [this] { rewardToCollectGroup->object().SetActive(false); }));
}

void DexSquareView::SetAnimationEnabled(bool enableBaby, bool enableAdult) {
	if (!babyImage) return; // it is being destroyed
	SetBreathing(babyIdle, babyImage->object(), enableBaby, 1, 1.15f);
	SetBreathing(adultIdle, adultImage->object(), enableAdult, 0.9f, 1.1f);
}

Vector3 DexSquareView::rewardPosition() const { return rewardIcon->transform().worldPosition(); }

// Lets a tap on the whole square act like one of its buttons: it collects while the collect button
// is active and asks for more information otherwise. A square that was never laid out ignores it.
void DexSquareView::Press() {
	if (!character_) return;
	(collectButton->isActive() ? collectReward : showMoreInfo).Trigger();
}

// Plays in a fixed order: the silhouette glows in the colour of its rarity for 1 second, the
// picture is revealed, and after another 0.8 seconds the reward fades in. The square must be laid
// out first, since the species gives the colour.
Task<> DexSquareView::PlayBabyPresentationMotion(CancellationToken cancellation) {
	// The layout may have just started to fade the reward in, but here it has to appear last.
	rewardFade.Kill();
	rewardToCollectGroup->SetAlpha(0);
	// The layout has already painted a caught baby in full colour, so it is turned back into a
	// silhouette.
	Paint(*babyImage, false, Ink);
	for (const Ref<ParticleSystem>& particles : babyMotionParticles) {
		ApplyRarity(*particles, character_->rarity);
		particles->Play();
	}

	// If the square is reused for another species, the tween is killed, which cancels this task.
	babyGlow = ColorTo(*babyImage, ToColor(character_->rarity), BabyGlowTime);
	co_await babyGlow.Wait(cancellation, true);
	Paint(*babyImage, true, Ink);

	co_await Delay(BabyAdmiringTime, cancellation);
	// The reward may have been disabled during the waits, and then it must not fade in again.
	if (!collectButton->interactable()) co_return;
	rewardFade = FadeTo(*rewardToCollectGroup, 1, RewardFadeInTime);
	co_await rewardFade.Wait(cancellation, true);
}

} // namespace critters
