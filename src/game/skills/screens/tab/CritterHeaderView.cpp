#include "game/skills/screens/tab/CritterHeaderView.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/critters/screens/information/CharacterInformationView.h"
#include "game/ui/cells/XpView.h"
#include "game/ui/effects/ShinyMotionController.h"
#include "game/wallet/AmountText.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/picture/Group.h"
#include "velmora/engine/text/Label.h"

namespace critters {

namespace {
constexpr double FlashInTime = 0.5; // seconds
constexpr double FlashOutTime = 0.3;
} // namespace

void CritterHeaderView::List(Members& m) {
	m("characterNameText", characterNameText)("characterPowerScoreText", characterPowerScoreText);
	m("levelText", levelText)("xpBarView", xpBarView)("shinyMotionController", shinyMotionController);
	m("xpBarOverlay", xpBarOverlay)("xpContainerButton", xpContainerButton);
}

void CritterHeaderView::UpdateCritterInformation(const NewCharacterHandler& critter) {
	characterNameText->SetText(critter.name());
	UpdatePower(critter.powerScore().value());
	levelText->SetText(LevelText(critter));
	xpBarView->Setup(critter);
}

void CritterHeaderView::UpdatePower(float powerScore) {
	characterPowerScoreText->SetText(ToGroupedString(static_cast<std::int64_t>(powerScore)));
}

void CritterHeaderView::UpdateXpInformation(std::int64_t xp) { xpBarView->UpdateXpInformation(xp); }

void CritterHeaderView::SetEvolutionAvailable(bool available) { xpBarView->SetEvolutionAvailable(available); }

void CritterHeaderView::LevelUpAnimation() {
	shinyMotionController->ShineOnce();
	flash.Kill();
	flash = Sequence()
				.Append(FadeTo(*xpBarOverlay, 1, FlashInTime).SetEasing(Easing::OutBack))
				.Append(FadeTo(*xpBarOverlay, 0, FlashOutTime).SetEasing(Easing::OutBack));
}

} // namespace critters
