/*
 * Puts texts and states on the widgets of the breeding screen and plays the hatching animation.
 * AnimateEgg runs in two phases: the loose pieces fly to the egg, then the egg flies to the middle
 * of the view while it grows. The motions run on their own, so the delays between them are derived
 * from the same constants and must stay in step with them.
 */
#include "game/breeding/screens/BreedingView.h"

#include "game/breeding/screens/BreedingParentView.h"
#include "game/breeding/screens/Egg.h"
#include "game/ui/cells/IncreaseRosterButtonView.h"
#include "game/ui/lists/VirtualVerticalGridScrollV2.h"
#include "game/ui/widgets/Visibility.h"
#include "game/wallet/ItemType.h"
#include "velmora/base/random/Random.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/tasks/Waits.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {

constexpr float FlightSeconds = 0.5f;
constexpr float MaxFlightDelay = 0.5f;
constexpr float HatchingScale = 2;

} // namespace

void BreedingView::List(Members& m) {
	// The base class lists its own members first, so they are not lost by overriding List.
	BaseAnimatedPopupView::List(m);
	m("left", left)("right", right)("centerEgg", centerEgg)("changeFilterButton", changeFilterButton);
	m("filterText", filterText)("hatchButton", hatchButton)("selectCrittersTextParent", selectCrittersTextParent);
	m("increaseRosterButtonView", increaseRosterButtonView)("characterGridView", characterGridView);
	m("animateToCenterOnHatch", animateToCenterOnHatch)("breedingLines", breedingLines);
}

void BreedingView::SetBreedingCostText(const std::string& key, std::int64_t amount) {
	hatchButton->SetTextWithAmount(
		Localizer::Localize(key), amount, UIButtonIcon::Coin, ToColor(ItemType::SoftCurrency));
}

void BreedingView::SetBreedingLines(bool shown) { SwitchMany(breedingLines, shown); }

void BreedingView::SetFilter(OrderingMode orderingMode) {
	Localizer::ApplyLocalization(filterText, ToFilterNameKey(orderingMode));
}

Task<> BreedingView::AnimateEgg(CancellationToken cancellation) {
	Object& egg = centerEgg->object();
	RandomEngine random; // separate, to keep the game's own random sequence reproducible
	for (const Ref<Object>& piece : animateToCenterOnHatch) {
		MoveWorldTo(*piece, egg.transform().worldPosition(), FlightSeconds)
			.SetDelay(random.Range(0.0f, MaxFlightDelay))
			.SetEasing(Easing::InOutCubic)
			.WhenCompleted([piece] { piece->SetActive(false); });
	}
	// Covers the latest possible arrival: a start after 0.5 seconds plus a flight of 0.5 seconds.
	// A shorter wait could move the egg while pieces are still on their way.
	co_await Delay(MaxFlightDelay + FlightSeconds, cancellation);

	// Moves the egg out of the nest, whose rim is drawn in front of it.
	egg.SetParent(&object());
	// The move and the scaling start together and last equally long, so one delay covers both. The
	// whole animation takes 1.5 seconds.
	MoveWorldTo(egg, object().transform().worldPosition(), FlightSeconds).SetEasing(Easing::InOutCubic);
	ScaleTo(egg, HatchingScale, FlightSeconds).SetEasing(Easing::InOutCubic);
	co_await Delay(FlightSeconds, cancellation);
}

} // namespace critters
