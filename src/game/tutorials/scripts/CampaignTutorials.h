#pragma once

#include "base/Owned.h"
#include "base/events/Disposables.h"
#include "engine/injection/Container.h"
#include "game/campaign/screens/ICampaignTutorials.h"

class BaseTutorialController;

// Chooses the list of tutorials for a campaign screen, completes those that the player has got past and prepares the
// rest. The order of a list matters: tutorials that one event triggers reach the queue in it.
class CampaignTutorials final : public Owned, public ICampaignTutorials {
public:
	using Tutorials = std::vector<std::shared_ptr<BaseTutorialController>>;
	using List = std::function<Tutorials(const CampaignScreenParts& screen, Scope& resolver)>;

	explicit CampaignTutorials(Scope& resolver) : resolver(resolver) {}

	void PrepareTutorials(const CampaignScreenParts& screen, Disposables& owner) override;
	// In place of the list that the feature flags choose, from the next campaign screen on.
	void UseList(List list) { chosenList = std::move(list); }

	static Tutorials NewTutorialFlow(const CampaignScreenParts& screen, Scope& resolver);
	static Tutorials TutorialsWithoutDungeon(const CampaignScreenParts& screen, Scope& resolver);
	// No flag chooses this one.
	static Tutorials TutorialsWithDungeon(const CampaignScreenParts& screen, Scope& resolver);

	// Those tutorials, in that order.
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
