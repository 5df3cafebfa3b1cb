/*
 * Fills the page of one species and switches between its two tabs. SetupCritterView hides the role
 * and trait images, lets one of two branches write the facts, and then resets tab, particles and
 * scroll position, because the same view is reused from one species to the next. Scrolling, a
 * change of tab and the tooltip's own close event all end in HideSkillTooltip, which tells
 * listeners through tooltipHidden. The view owns the trait sprites and has to dispose of them
 * itself.
 */
#include "game/dex/screens/page/DexCritterPageView.h"

#include "game/campaign/AreaData.h"
#include "game/critters/CharacterInformation.h"
#include "game/dex/screens/critters/DexSquareView.h"
#include "game/dex/screens/page/DexRelativesView.h"
#include "game/dex/screens/page/DexSkillListView.h"
#include "game/dex/screens/page/DexTraitTableView.h"
#include "game/skills/screens/tooltips/SkillTooltip.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/tabs/TabButton.h"
#include "game/ui/widgets/AsyncImage.h"
#include "velmora/engine/assets/Palette.h"
#include "velmora/engine/motion/ParticleSystem.h"
#include "velmora/engine/text/Label.h"
#include "velmora/engine/ui/ScrollView.h"
#include "velmora/platform/localization/Localizer.h"

namespace critters {

namespace {

constexpr float ParticlesPerRarityStep = 50; // per second

} // namespace

void DexCritterPageView::List(Members& m) {
	m("critterBigPicture", critterBigPicture)("merges", merges)("ancestors", ancestors);
	m("traitTableView", traitTableView)("passiveSkills", passiveSkills)("activeSkills", activeSkills);
	m("skillTooltip", skillTooltip)("critterScrollRect", critterScrollRect)("critterName", critterName);
	m("critterDescription", critterDescription)("critterRarity", critterRarity)("critterLocation", critterLocation);
	m("critterDescriptionRegion", critterDescriptionRegion)("critterRarityFrame", critterRarityFrame);
	m("critterRarityParticles", critterRarityParticles)("critterRoleImage", critterRoleImage);
	m("hiddenRoleText", hiddenRoleText)("hiddenTraitText", hiddenTraitText)("critterTraitImages", critterTraitImages);
	m("infoButton", infoButton)("battleButton", battleButton);
	m("infoTabContent", infoTabContent)("battleTabContent", battleTabContent);
}

void DexCritterPageView::OnCreated() {
	infoButton->clicked().Bind(this, [this] { SetActiveTab(DexTab::Info); });
	battleButton->clicked().Bind(this, [this] { SetActiveTab(DexTab::Battle); });
	// Otherwise the tooltip would stay in place while its skill scrolls away.
	critterScrollRect->changed().Bind(this, [this](Vector2) { HideSkillTooltip(); });
	// HideSkillTooltip checks for visibility first, so it can also serve when the tooltip is
	// closing on its own.
	skillTooltip->onClose().Bind(this, &DexCritterPageView::HideSkillTooltip);
}

void DexCritterPageView::SetupCritterView(
	const CharacterInformation& species, bool isDiscovered, const AreaData* home, IconCacheProvider& icons) {
	hiddenRoleText->SetActive(!isDiscovered);
	hiddenTraitText->SetActive(!isDiscovered);
	// Both branches start from hidden images. ShowDiscovered turns on those it has a sprite for,
	// and ShowUndiscovered leaves them all off.
	critterRoleImage->object().SetActive(false);
	for (const auto& image : critterTraitImages) image->object().SetActive(false);
	isDiscovered ? ShowDiscovered(species, home, icons) : ShowUndiscovered();

	SetActiveTab(DexTab::Info);
	ConfigureCritterRarityParticles(species, isDiscovered);
	// Ends a scroll that is still running, which could otherwise carry the new page away from the
	// top again.
	critterScrollRect->Stop();
	critterScrollRect->SetVerticalNormalizedPosition(1);
}

void DexCritterPageView::ShowDiscovered(
	const CharacterInformation& species, const AreaData* home, IconCacheProvider& icons) {
	critterName->SetText(species.name);
	const std::string description = species.LocalizedDescriptionString();
	// The text is set in either case, but its region is shown only if the localized text is not
	// empty and differs from Description().
	critterDescriptionRegion->SetActive(!description.empty() && description != species.Description());
	critterDescription->SetText(description);
	critterRarityFrame->SetTint(ToColor(species.rarity));
	Localizer::ApplyLocalization(critterRarity, ToLocalizationKey(species.rarity));
	Localizer::ApplyLocalization(critterLocation, home ? home->areaName : "dex_hatches_label");

	// A role can be without a sprite. Its image then stays off and no icon is requested.
	const std::optional<AtlasSprite> role = GetSprite(species.role);
	critterRoleImage->object().SetActive(role.has_value());
	if (role) critterRoleImage->SetProvider(icons.GetIcon(*role));
	ShowTraits(species.traits);
}

void DexCritterPageView::ShowTraits(Traits traits) {
	ReleaseTraitSprites();
	traitSprites = GetTraitSprites(traits);
	// The shorter list sets the limit: with 3 sprites and 2 images, the third trait is not drawn,
	// though its sprite is still kept and later disposed of.
	for (std::size_t i = 0; i < std::min(traitSprites.size(), critterTraitImages.size()); ++i) {
		critterTraitImages[i]->object().SetActive(true);
		critterTraitImages[i]->SetProvider(traitSprites[i].sprite);
	}
}

void DexCritterPageView::ReleaseTraitSprites() {
	// The member is emptied before the loop starts, so a later call, such as the one on
	// destruction, finds nothing to dispose of twice.
	for (const TraitSprite& each : std::exchange(traitSprites, {})) each.sprite->Dispose();
}

void DexCritterPageView::ShowUndiscovered() {
	critterName->SetText("???");
	// The species shown before may have had no description and left the region hidden.
	critterDescriptionRegion->SetActive(true);
	Localizer::ApplyLocalization(critterDescription, "dex_critter_unknown_description");
	critterRarityFrame->SetTint(Palette::Get("disabled"));
	critterRarity->SetText("?");
	critterLocation->SetText("?");
}

void DexCritterPageView::ConfigureCritterRarityParticles(const CharacterInformation& species, bool isDiscovered) {
	// Comes before the early return, so that a common or undiscovered species does not inherit the
	// particles of the previous one.
	critterRarityParticles->Stop(true);
	if (!isDiscovered || species.rarity <= Rarity::Common) return;
	// Relies on the numeric order of Rarity. One step above Common gives 1 * 50 = 50 particles per
	// second, two steps give 100.
	const int steps = static_cast<int>(species.rarity) - static_cast<int>(Rarity::Common);
	critterRarityParticles->tint = ToColor(species.rarity);
	critterRarityParticles->emission = Curve{{0, static_cast<float>(steps) * ParticlesPerRarityStep}};
	critterRarityParticles->Play();
}

void DexCritterPageView::SetActiveTab(DexTab tab) {
	infoButton->SetSelected(tab == DexTab::Info);
	battleButton->SetSelected(tab == DexTab::Battle);
	infoTabContent->SetActive(tab == DexTab::Info);
	battleTabContent->SetActive(tab == DexTab::Battle);
	HideSkillTooltip();
}

void DexCritterPageView::HideSkillTooltip() {
	if (skillTooltip->IsVisible()) skillTooltip->Hide();
	// Triggered even if no tooltip was visible, so listeners must cope with repeated calls.
	tooltipHidden.Trigger();
}

} // namespace critters
