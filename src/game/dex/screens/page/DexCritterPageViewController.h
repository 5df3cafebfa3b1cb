#pragma once

#include "game/dex/screens/critters/DexSquareView.h"
#include "game/dex/screens/page/DexCritterPageView.h"
#include "game/dex/screens/page/DexSkillListView.h"
#include "game/ui/controllers/ViewController.h"

namespace critters {

class AreasManager;
class IAffinityProvider;
class ICharacterStatsProvider;
class CharacterRepository;
class StatsMultiplierHandler;
struct CharacterSkillRepository;

// Runs the dex's page of a species, and explains a skill when it is tapped. Collecting rewards and opening another page
// are left to the popup, which listens to this controller's events.
class DexCritterPageViewController final : public ViewController<DexCritterPageView> {
public:
	explicit DexCritterPageViewController(ViewControllerContext& context);

	void Show(const DexSquareView::Species& species, bool isDiscovered, bool playBabyPresentation);

	IEventBinder<Ref<DexSquareView>>& onShowMoreInfo() { return showMoreInfo; }
	IEventBinder<Ref<DexSquareView>>& onCollectReward() { return collectReward; }

private:
	using SpeciesList = std::vector<std::shared_ptr<CharacterInformation>>;

	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void ListenTo(Ref<DexSquareView> square);
	void SetupSquare(DexSquareView& square, const DexSquareView::Species& species, bool animate);
	void SetupRelatives(DexRelativesView& relatives, const SpeciesList& speciesList);
	// The first area where the species can be caught. Null for merges, which only hatch.
	const AreaData* FindHome(const std::string& speciesId) const;
	// Its home, or else the first area of the game. Null when there are no areas.
	const AreaData* GetCritterArea(const std::string& speciesId) const;

	void SetupSkillsView(const DexSquareView::Species& species, bool isDiscovered);
	void AddSkills(std::vector<DexSkillData>& skills, const std::vector<std::string>& ids, SkillPool pool);
	void OnSkillClicked(const DexSkillListView::SkillPress& press);

	const CharacterRepository& characterRepository = Inject();
	const CharacterSkillRepository& skillRepository = Inject();
	const StatsMultiplierHandler& statsMultiplierHandler = Inject();
	const IDexReader& dexCache = Inject();
	const AreasManager& areasManager = Inject();
	const IAffinityProvider& affinityProvider = Inject();

	std::shared_ptr<const ICharacterStatsProvider> currentStatsProvider;
	std::string currentlyShownSkill; // the id of the skill whose tooltip is open; empty when none is
	BindableEvent<Ref<DexSquareView>> showMoreInfo{true};
	BindableEvent<Ref<DexSquareView>> collectReward{true};
};

} // namespace critters
