#pragma once

#include "game/campaign/screens/ICampaignTutorials.h"
#include "velmora/base/Owned.h"
#include "velmora/base/events/Disposables.h"
#include "velmora/engine/injection/Container.h"

namespace critters {

class BaseTutorialController;

// Selects the tutorials for a campaign screen. It completes those that the player has already passed, and prepares the
// others. The order matters if several are triggered by the same event: they enter the queue in that order.
class CampaignTutorials final : public Owned, public ICampaignTutorials {
public:
	using Tutorials = std::vector<std::shared_ptr<BaseTutorialController>>;
	using List = std::function<Tutorials(const CampaignScreenParts& screen, Scope& resolver)>;

	explicit CampaignTutorials(Scope& resolver) : resolver(resolver) {}

	void PrepareTutorials(const CampaignScreenParts& screen, Disposables& owner) override;
	// Replaces the list that the feature flags select. Takes effect with the next campaign screen.
	void UseList(List list) { chosenList = std::move(list); }

	static Tutorials NewTutorialFlow(const CampaignScreenParts& screen, Scope& resolver);
	static Tutorials TutorialsWithoutDungeon(const CampaignScreenParts& screen, Scope& resolver);
	// Not selected by any feature flag.
	static Tutorials TutorialsWithDungeon(const CampaignScreenParts& screen, Scope& resolver);

	// Creates the given tutorials in that order.
	template<class... Tutorial>
	static Tutorials ListOf(const CampaignScreenParts& screen, Scope& resolver) {
		return {Make<Tutorial>(screen, resolver)...};
	}

private:
	Tutorials GetTutorials(const CampaignScreenParts& screen) const;
	void LiftOrphanedLevelCap(const Tutorials& pending) const;

	Scope& resolver;
	List chosenList;
};

void RegisterTutorialScripts(Scope& scope);

} // namespace critters
