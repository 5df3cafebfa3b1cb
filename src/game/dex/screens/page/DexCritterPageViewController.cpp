/*
 * Gathers what the page shows about a species from the repositories and hands it to the parts of
 * the view. OnLoadComplete connects the squares and skill lists once, and Show can then be called
 * for one species after another. Taps on a square are passed on as events that carry the square,
 * while taps on a skill are answered here. For those, SetupSkillsView leaves behind
 * currentStatsProvider, and currentlyShownSkill remembers which tooltip is open.
 */
#include "game/dex/screens/page/DexCritterPageViewController.h"

#include "game/campaign/AreaData.h"
#include "game/campaign/AreasManager.h"
#include "game/critters/AffinitySystemManager.h"
#include "game/critters/BaseCharacterStatsProvider.h"
#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterRepository.h"
#include "game/critters/StatsMultiplierHandler.h"
#include "game/dex/screens/page/DexRelativesView.h"
#include "game/dex/screens/page/DexTraitTableView.h"
#include "game/logging/AppLogger.h"
#include "game/skills/CharacterSkillInformation.h"
#include "game/skills/CharacterSkillRepository.h"
#include "game/skills/SkillDescriptionTagReader.h"
#include "game/skills/screens/tooltips/SkillTooltip.h"
#include "game/ui/controllers/IconCacheProvider.h"

#include <algorithm>

namespace critters {

namespace {

// The level and ranks for which the page shows a species' values.
constexpr std::uint8_t ShownLevel = 1;
constexpr std::uint8_t ShownRank = 0;
constexpr std::uint8_t DescribedSkillRank = 1;

} // namespace

DexCritterPageViewController::DexCritterPageViewController(ViewControllerContext& context) : ViewController(context) {}

Task<> DexCritterPageViewController::OnLoadComplete(CancellationToken) {
	ListenTo(view->critterBigPicture);
	// The cards are created on demand and then reused, so each is connected once, at its creation,
	// and not whenever a species is shown.
	for (const auto& relatives : {view->merges, view->ancestors})
		disposables.Add(relatives->onCardCreated().Bind(this, &DexCritterPageViewController::ListenTo));
	for (const auto& skills : {view->passiveSkills, view->activeSkills})
		disposables.Add(skills->onSkillClicked().Bind(this, &DexCritterPageViewController::OnSkillClicked));
	// Without this, the next tap on the same skill would be taken for a request to close its
	// tooltip.
	disposables.Add(view->onTooltipHidden().Bind(this, [this] { currentlyShownSkill.clear(); }));
	co_return;
}

void DexCritterPageViewController::ListenTo(Ref<DexSquareView> square) {
	disposables.Add(square->onCollectReward().Bind(this, [this, square] { collectReward.Set(square); }));
	disposables.Add(square->onShowMoreInfo().Bind(this, [this, square] { showMoreInfo.Set(square); }));
}

void DexCritterPageViewController::Show(
	const DexSquareView::Species& species, bool isDiscovered, bool playBabyPresentation) {
	// The picture is laid out before the reveal starts on it. The reveal is not awaited, and the
	// rest of the page is filled in meanwhile.
	SetupSquare(*view->critterBigPicture, species, true);
	if (playBabyPresentation) view->critterBigPicture->PlayBabyPresentationMotion(disposeToken()).Forget();

	// A species that is not a merge counts as its own ancestor, which need not be listed.
	SpeciesList ancestors = characterRepository.GetAllAncestorsFromCharacter(species->id);
	// This compares pointers, not ids, so it relies on the repository listing the same object that
	// was passed in.
	std::erase(ancestors, species);
	SetupRelatives(*view->ancestors, ancestors);
	SetupRelatives(*view->merges, characterRepository.GetAllMergesFromCharacter(species->id, false));

	if (isDiscovered)
		view->traitTableView->Setup(species->traits, affinityProvider, iconCacheProvider());
	else
		view->traitTableView->SetupAsUnknown();
	SetupSkillsView(species, isDiscovered);
	// Passes FindHome and not GetCritterArea: a species without a home must get the label for
	// hatching, not the name of the area that merely lends its background.
	view->SetupCritterView(*species, isDiscovered, FindHome(species->id), iconCacheProvider());
}

// The square's state is read from the dex cache on each call, so relatives show their own
// progress, independent of the isDiscovered given to Show.
void DexCritterPageViewController::SetupSquare(
	DexSquareView& square, const DexSquareView::Species& species, bool animate) {
	square.LayoutWithCharacterData(
		species, GetCharacterStates(dexCache, species->id), GetCritterArea(species->id), iconCacheProvider(), animate);
}

void DexCritterPageViewController::SetupRelatives(DexRelativesView& relatives, const SpeciesList& speciesList) {
	const auto squares = relatives.GetPoolCards(speciesList.size());
	// GetPoolCards returns exactly as many squares as requested, so one index fits both lists. An
	// empty list just hides the section.
	for (std::size_t i = 0; i < squares.size(); ++i) SetupSquare(*squares[i], speciesList[i], false);
}

// Searches the areas in the manager's order. A species that can be caught in the second and the
// fifth area gets the second. The returned pointer does not keep the area alive.
const AreaData* DexCritterPageViewController::FindHome(const std::string& speciesId) const {
	for (const auto& area : areasManager.GetAllAreas()) {
		for (const auto& capture : area->captureCritterPercentages) {
			if (capture.critterId == speciesId) return area.get();
		}
	}
	return nullptr;
}

const AreaData* DexCritterPageViewController::GetCritterArea(const std::string& speciesId) const {
	if (const AreaData* home = FindHome(speciesId)) return home;
	const auto areas = areasManager.GetAllAreas();
	return areas.empty() ? nullptr : areas.front().get();
}

void DexCritterPageViewController::SetupSkillsView(const DexSquareView::Species& species, bool isDiscovered) {
	// Must come before AddSkills, which reads the descriptions with these stats. The tooltips use
	// the same provider later.
	currentStatsProvider = BaseCharacterStatsProvider::Create(species, statsMultiplierHandler, ShownLevel, ShownRank);

	std::vector<DexSkillData> passive;
	// An empty id means that the species has no passive of its own. Looking it up would only log a
	// warning.
	if (!species->speciesPassiveId.empty()) AddSkills(passive, {species->speciesPassiveId}, SkillPool::Passive);
	// Each pool is added in one run, because the list view starts a new group wherever the pool
	// changes between neighbours.
	AddSkills(passive, skillRepository.customSkillPools.GetSkillsForRole(species->role), SkillPool::Role);
	AddSkills(passive, skillRepository.customSkillPools.GetSkillsForTrait(species->traits), SkillPool::Trait);
	view->passiveSkills->SetupSkillButtons(passive, isDiscovered);

	std::vector<DexSkillData> active;
	AddSkills(active, species->baseSkillPool, SkillPool::Base);
	AddSkills(active, species->secondSkillPool, SkillPool::Second);
	AddSkills(active, species->thirdSkillPool, SkillPool::Third);
	view->activeSkills->SetupSkillButtons(active, isDiscovered);
	AppLogger::Debug(Format("[Dex] Setup {0} skills for {1} in view", passive.size() + active.size(), species->name));
}

// Appends to the list and skips unknown ids: of three ids with one missing, two skills are added
// and one warning is logged.
void DexCritterPageViewController::AddSkills(
	std::vector<DexSkillData>& skills, const std::vector<std::string>& ids, SkillPool pool) {
	for (const std::string& id : ids) {
		const auto skill = skillRepository.skills.ValueOr(id, nullptr);
		if (!skill) {
			AppLogger::Warn("[Dex] Skill " + id + " not found in repository");
			continue;
		}
		const SkillDescriptionTagReader reader(skill, DescribedSkillRank, currentStatsProvider);
		skills.push_back({.skillInfo = skill,
			.description = reader.ProcessTags(skill->LocalizedDescriptionString()),
			.iconProvider = iconCacheProvider().GetIcon(skill->icon),
			.skillPool = pool});
	}
}

void DexCritterPageViewController::OnSkillClicked(const DexSkillListView::SkillPress& press) {
	const DexSkillData& skill = press.skill;
	// A second tap on the same skill closes its tooltip. Tapping another skill presents that one
	// directly, without hiding first.
	if (currentlyShownSkill == skill.skillInfo->id) return view->HideSkillTooltip();
	view->skillTooltip->PresentForDex(skill, {skill.skillInfo, skill.rank, currentStatsProvider}, press.position);
	// Stored last, since a hidden event raised while presenting would clear it.
	currentlyShownSkill = skill.skillInfo->id;
}

} // namespace critters
