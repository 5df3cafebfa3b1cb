/*
 * Counts a critter's breeding rest down on its card. Setup takes the remaining time from the
 * critter once; after that OnUpdate subtracts the frame time locally, without asking the critter
 * again.
 */
#include "game/critters/screens/cards/BreedCharacterCardOverlay.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/ui/widgets/CountdownText.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/text/Label.h"

namespace critters {

void BreedCharacterCardOverlay::List(Members& m) {
	m("breedingOverlay", breedingOverlay)("breedingText", breedingText);
}

void BreedCharacterCardOverlay::Setup(const NewCharacterHandler& critter, TimeSpan totalTime) {
	totalBreedingTime = totalTime;
	breedingTimeRemaining = critter.BreedingTimer();
	Draw();
}

void BreedCharacterCardOverlay::OnUpdate() {
	// Once the time is used up, nothing is drawn anymore. The frame that crosses zero still
	// reaches Draw, which hides the overlay and the text.
	if (breedingTimeRemaining <= TimeSpan::Zero) return;
	breedingTimeRemaining = breedingTimeRemaining - TimeSpan::FromSeconds(Clock().frameTime);
	Draw();
}

void BreedCharacterCardOverlay::Draw() {
	// A total of zero hides the overlay even if time remains.
	const bool isResting = breedingTimeRemaining > TimeSpan::Zero && totalBreedingTime > TimeSpan::Zero;
	breedingOverlay->SetEnabled(isResting);
	breedingText->object().SetActive(isResting);
	if (isResting) breedingText->SetText(ShortCountdownText(breedingTimeRemaining));
}

} // namespace critters
