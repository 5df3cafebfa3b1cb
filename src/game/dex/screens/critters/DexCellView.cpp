/*
 * Shows the baby and the adult of a species in one row, each with its own picture, gems and
 * button. The layout stores the id of the species, and a press on either button sends that id out
 * with the age and the position of the gems. The row collects nothing itself; whoever listens to
 * the event does that.
 */
#include "game/dex/screens/critters/DexCellView.h"

#include "game/critters/CharacterInformation.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/widgets/AsyncImage.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/engine/text/Label.h"

namespace critters {

void DexCellView::List(Members& m) {
	m("babyImage", babyImage)("adultImage", adultImage)("nameText", nameText)("darkPanel", darkPanel);
	m("babyGems", babyGems)("adultGems", adultGems)("babyButton", babyButton)("adultButton", adultButton);
}

void DexCellView::OnCreated() {
	babyButton->clicked().Bind(this, [this] { CollectReward(CharacterAge::Baby); });
	adultButton->clicked().Bind(this, [this] { CollectReward(CharacterAge::Adult); });
}

void DexCellView::LayoutWithCharacterData(
	const CharacterInformation& species, const DexEntryState& state, IconCacheProvider& icons) {
	const auto show = [&](AsyncImage& picture, CharacterAge age, bool isCaught) {
		picture.SetProvider(icons.GetCharacterIcon(species.id, age));
		picture.SetLook(isCaught ? Look::Normal : Look::Silhouette);
		// Replaces the colour but keeps the picture's current alpha.
		picture.SetTint((isCaught ? Color::White : Ink).WithAlpha(picture.alpha()));
	};
	// CollectReward reports this id, so it must change together with the pictures.
	speciesId = species.id;
	show(*babyImage, CharacterAge::Baby, state.caughtBaby);
	show(*adultImage, CharacterAge::Adult, state.caughtAdult);
	// One caught age is enough to reveal the name and remove the dark panel.
	nameText->SetText(state.isDiscovered() ? species.name : "???");
	darkPanel->SetActive(!state.isDiscovered());
	babyGems->SetActive(state.babyRewardWaits());
	adultGems->SetActive(state.adultRewardWaits());
}

void DexCellView::DisableGems(bool isBaby) { (isBaby ? babyGems : adultGems)->SetActive(false); }

void DexCellView::CollectReward(CharacterAge age) {
	const Ref<Object> gems = age == CharacterAge::Baby ? babyGems : adultGems;
	collectReward.Set({gems->transform().worldPosition(), speciesId, age});
}

} // namespace critters
